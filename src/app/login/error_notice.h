/*
 * Turns the number at the start of a login reply into a sentence for the player and tells whether
 * it means success. The list pairs every code with a name, and both halves matter: Text goes from
 * the code to the name and from there to the localized sentence, and IsLogin judges the codes of
 * the channels by how their names end. IsRegistered looks only at the numbers. Nothing here keeps
 * state that changes, so the three functions can be called in any order. Renaming an entry changes
 * the key of its text and may change the result of IsLogin.
 */
#pragma once
#include <string>

// What the login servers answer: the code that each reply begins with. Its name is the key of the text that the player reads.
#define LOGIN_CODES(X)                                      \
  X(LOGIN_SUCC, 0);                                         \
  X(LOGIN_PASSWORD_ERROR, 11);                              \
  X(LOGIN_USERNAME_CANNOT_NULL, 1203);                      \
  X(LOGIN_PASSWORD_CANNOT_NULL, 1204);                      \
  X(LOGIN_GAMECODE_CANNOT_NULL, 1205);                      \
  X(LOGIN_SAFEMD5_CANNOT_NULL, 1206);                       \
  X(LOGIN_SAFEMD5_ERROE, 1207);                             \
  X(QUICKER_DEVICEUNIQUEID_CANNOT_NULL, 1101);              \
  X(QUICKER_GAMECODE_CANNOT_NULL, 1102);                    \
  X(QUICKER_SAFEMD5_CANNOT_NULL, 1103);                     \
  X(QUICKER_SAFEMD5_ERROE, 1104);                           \
  X(REGISTER_USENAME_USED, 16);                             \
  X(REGISTER_FAILED, 1002);                                 \
  X(REGISTER_USERNAME_CANNOT_NULL, 1003);                   \
  X(REGISTER_PASSWORD_CANNOT_NULL, 1004);                   \
  X(REGISTER_CONFIRMPASSWORD_CANNOT_NULL, 1005);            \
  X(REGISTER_GAMECODE_CANNOT_NULL, 1006);                   \
  X(REGISTER_SAFEMD5_CANNOT_NULL, 1007);                    \
  X(REGISTER_USERNAME_TOO_SHORT, 1008);                     \
  X(REGISTER_USERNAME_TOO_LONG, 1009);                      \
  X(REGISTER_PASSWORD_TOO_SHORT, 1010);                     \
  X(REGISTER_PASSWORD_TOO_LONG, 1011);                      \
  X(REGISTER_CONFIRMPASSWORD_DIFFERENT, 1012);              \
  X(REGISTER_SAFEMD5_ERROE, 1013);                          \
  X(REGISTER_BINDPHONE_NONUMBER, 1014);                     \
  X(YTX_UNKOWN_ERROR, 2000);                                \
  X(YTX_statusCode_112300, 2001);                           \
  X(YTX_statusCode_112301, 2002);                           \
  X(YTX_statusCode_112302, 2003);                           \
  X(YTX_statusCode_112303, 2004);                           \
  X(YTX_statusCode_112304, 2005);                           \
  X(YTX_statusCode_112305, 2006);                           \
  X(YTX_statusCode_112306, 2007);                           \
  X(YTX_statusCode_112307, 2008);                           \
  X(YTX_statusCode_112308, 2009);                           \
  X(YTX_statusCode_112309, 2010);                           \
  X(YTX_statusCode_112310, 2011);                           \
  X(YTX_statusCode_112311, 2012);                           \
  X(REGISTERFETCHIDENTIFYCODE_SUCC, 2100);                  \
  X(REGISTERFETCHIDENTIFYCODE_BINDPHONE_CANNOT_NULL, 2101); \
  X(REGISTERFETCHIDENTIFYCODE_BINDPHONE_NONUMBER, 2102);    \
  X(REGISTERFETCHIDENTIFYCODE_GAMECODE_CANNOT_NULL, 2103);  \
  X(REGISTERFETCHIDENTIFYCODE_SAFEMD5_CANNOT_NULL, 2104);   \
  X(REGISTERFETCHIDENTIFYCODE_SAFEMD5_ERROE, 2105);         \
  X(REGISTERFETCHIDENTIFYCODE_BINDPHONE_USE, 2106);         \
  X(PHONEREGISTERED_SUCC, 2200);                            \
  X(PHONEREGISTERED_BINDPHONE_CANNOT_NULL, 2201);           \
  X(PHONEREGISTERED_BINDPHONE_NONUMBER, 2202);              \
  X(PHONEREGISTERED_IDENTIFYCODE_CANNOT_NULL, 2203);        \
  X(PHONEREGISTERED_GAMECODE_CANNOT_NULL, 2204);            \
  X(PHONEREGISTERED_SAFEMD5_CANNOT_NULL, 2205);             \
  X(PHONEREGISTERED_SAFEMD5_ERROE, 2206);                   \
  X(PHONEREGISTERED_BINDPHONE_USE, 2207);                   \
  X(PHONEREGISTERED_IDENTIFYCODE_ERROR, 2208);              \
  X(PHONEREGISTERED_FAILED, 2209);                          \
  X(FINDPASSWORD_SUCC, 2400);                               \
  X(FINDPASSWORD_USERNAME_CANNOT_NULL, 2401);               \
  X(FINDPASSWORD_BINDPHONE_CANNOT_NULL, 2402);              \
  X(FINDPASSWORD_BINDPHONE_NONUMBER, 2403);                 \
  X(FINDPASSWORD_IDENTIFYCODE_CANNOT_NULL, 2404);           \
  X(FINDPASSWORD_GAMECODE_CANNOT_NULL, 2405);               \
  X(FINDPASSWORD_SAFEMD5_CANNOT_NULL, 2406);                \
  X(FINDPASSWORD_SAFEMD5_ERROE, 2407);                      \
  X(FINDPASSWORD_USER_ISNULL, 2408);                        \
  X(FINDPASSWORD_IDENTIFYCODE_ERROR, 2409);                 \
  X(FINDPASSWORD_FAILED, 2410);                             \
  X(FINDPASSWORD_HASBIND_OTHERPHONE, 2411);                 \
  X(NEWPHONEREGISTERED_SUCC, 2600);                         \
  X(NEWPHONEREGISTERED_BINDPHONE_CANNOT_NULL, 2601);        \
  X(NEWPHONEREGISTERED_BINDPHONE_NONUMBER, 2602);           \
  X(NEWPHONEREGISTERED_PASSWORD_CANNOT_NULL, 2603);         \
  X(NEWPHONEREGISTERED_IDENTIFYCODE_CANNOT_NULL, 2604);     \
  X(NEWPHONEREGISTERED_GAMECODE_CANNOT_NULL, 2605);         \
  X(NEWPHONEREGISTERED_SAFEMD5_CANNOT_NULL, 2606);          \
  X(NEWPHONEREGISTERED_SAFEMD5_ERROE, 2607);                \
  X(NEWPHONEREGISTERED_BINDPHONE_USE, 2608);                \
  X(NEWPHONEREGISTERED_IDENTIFYCODE_ERROR, 2609);           \
  X(NEWPHONEREGISTERED_FAILED, 2610);                       \
  X(LOGINUC_SUCC, 5000);                                    \
  X(LOGINMI_SUCC, 5100);                                    \
  X(LOGINHUAWEI_SUCC, 5200);                                \
  X(LOGIN360_SUCC, 5300);                                   \
  X(LOGINWDJ_SUCC, 5400);                                   \
  X(LOGINLENOVO_SUCC, 5500);                                \
  X(LOGINBAIDU_SUCC, 5600);                                 \
  X(LOGINTENCENT_SUCC, 5700);                               \
  X(LOGINWECHAT_SUCC, 5800);                                \
  X(LOGINVIVO_SUCC, 5810);                                  \
  X(LOGINGOOGLE_SUCC, 5910);                                \
  X(LOGINQUICK_SUCC, 9100);                                 \
  X(LOGINQUICKIOS_SUCC, 9500);                              \
  X(LOGINYIJIE_SUCC, 9600);                                 \
  X(LOGINCORVALE_SUCC, 9700);                               \
  X(LOGINXMLY_SUCC, 9800);                                  \
  X(LOGINVQ_SUCC, 9900);                                    \
  X(LOGINQQGAME_SUCC, 20000);                               \
  X(PLATFORM_FAIL, 20001);                                  \
  X(PLATFORM_BLACK, 20002);                                 \
  X(PLATFORM_WHITE, 20003);                                 \
  X(LOGINRUVEL_SUCC, 21000);                                \
  X(LOGIN_PLAYIOS_SUCC, 21006);                             \
  X(LOGINFACEBOOK_SUCC, 21800);                             \
  X(LOGINTN_SUCC, 29001);                                   \
  X(LOGINSIVARO_SUCC, 30000);                               \
  X(LOGINTN_NEW_SUCC, 35000)

// Writes one entry as an enumerator with a fixed value: the entry for LOGIN_PASSWORD_ERROR with 11
// gives LOGIN_PASSWORD_ERROR = 11. The values are spelled out because they are the servers'
// numbers, so the order of the entries has no meaning. The macro is undefined right after its use
// so that this common name doesn't reach the files that include this header.
#define MEMBER(name, code) name = code
// The enum is unscoped, so a code parsed as an int compares with its members without a cast, as in
// code == LOGIN_SUCC. The price is that the names are global wherever this header is included, and
// a new entry must not clash with another name there. The language would let two members share a
// value, but the lookup from code to name holds one name for each code.
enum EmErrorNotice { LOGIN_CODES(MEMBER) };
#undef MEMBER

namespace ErrorNotice {
// The name of the code is looked up as a key, and a result equal to the key counts as a missing
// text. Then the general sentence Login_OtherCode is used, with the number filled in. A code
// outside the list has its own digits as the key: 4321 is looked up as "4321", so a language can
// supply a sentence for it without a new entry in the list.
std::string Text(int code);   // a sentence for every code, also an unknown one
// True for 0, and from 5000 on for a listed code whose name ends in _SUCC: 5810 is LOGINVIVO_SUCC
// and passes, 20001 is PLATFORM_FAIL and doesn't, and an unlisted 5001 has the name "5001" and
// doesn't either. The lower bound keeps out successes that log nobody in, such as
// FINDPASSWORD_SUCC with 2400. A new channel therefore needs a code of at least 5000 and a name
// with this ending.
bool IsLogin(int code);       // an account, a guest or a channel's player is logged in
// True for exactly three codes: 0, 2200 and 2600. The last two lie below 5000, so IsLogin is false
// for them, and the reply to a registration has to be tested with this function. Code 0 satisfies
// both. REGISTERFETCHIDENTIFYCODE_SUCC, 2100, satisfies neither.
bool IsRegistered(int code);  // there is a new account, which is logged in
}  // namespace ErrorNotice
