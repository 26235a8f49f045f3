/*
 * Keeps named secrets as one JSON object in a single encrypted file, beside the key that encrypts
 * it. Each read decrypts the whole file through Load, and each change loads, edits, encrypts and
 * rewrites everything. Nothing is cached between calls.
 */
#include "host/secrets.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <filesystem>
#include <nlohmann/json.hpp>

#include "engine/files.h"
#include "engine/log.h"

namespace {
constexpr size_t keySize = 32, nonceSize = 12, tagSize = 16;
using Bytes = unsigned char*;
using Secrets = std::map<std::string, std::string>;

// Only the player's own account can read this folder. So its files are protected from the moment they are created.
std::string Folder() {
  namespace fs = std::filesystem;
  auto folder = Files::Data() + "/protected";
  std::error_code error;
  fs::create_directories(folder, error);
  fs::permissions(folder, fs::perms::owner_all, error);
  return folder;
}
std::string Random(size_t size) {
  std::string bytes(size, '\0');
  if (RAND_bytes(Bytes(bytes.data()), static_cast<int>(size)) != 1) throw std::runtime_error("no random numbers");
  return bytes;
}
// Made at the first use; a phone keeps such a key in its hardware.
std::string Key() {
  auto file = Folder() + "/key";
  auto key = Files::Read(file).value_or("");
  // A missing key or one of the wrong length is replaced, after which a store written with the old
  // key no longer decrypts.
  if (key.size() != keySize) Files::Write(file, key = Random(keySize));
  return key;
}

// Encrypts or decrypts with AES-GCM. False: the text was changed, or encrypted with another key.
bool Crypt(bool encrypts, const std::string& nonce, std::string& text, std::string& tag) {
  std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
  int size = 0;
  // The steps run in order and stop at the first failure. Decryption must set the expected tag
  // before the final step, which checks it; encryption can read the tag only after that step. GCM
  // keeps the length, so the text is converted in place.
  return EVP_CipherInit_ex(cipher.get(), EVP_aes_256_gcm(), nullptr, Bytes(Key().data()), Bytes(nonce.data()), encrypts) == 1 &&
         EVP_CipherUpdate(cipher.get(), Bytes(text.data()), &size, Bytes(text.data()), static_cast<int>(text.size())) == 1 &&
         (encrypts || EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_SET_TAG, tagSize, tag.data()) == 1) &&
         EVP_CipherFinal_ex(cipher.get(), Bytes(text.data()) + size, &size) == 1 &&
         (!encrypts || EVP_CIPHER_CTX_ctrl(cipher.get(), EVP_CTRL_GCM_GET_TAG, tagSize, tag.data()) == 1);
}

Secrets Load() {
  auto file = Files::Read(Folder() + "/secrets").value_or("");
  if (file.size() < nonceSize + tagSize) return {};
  // The file is nonce, tag, then text: of 100 bytes, the last 72 are text.
  auto nonce = file.substr(0, nonceSize), tag = file.substr(nonceSize, tagSize), text = file.substr(nonceSize + tagSize);
  // On failure `text` may already hold unverified output, so it is dropped.
  if (!Crypt(false, nonce, text, tag)) {
    Log::Warning("the protected store can't be read; it starts anew");
    return Secrets();
  }
  auto read = nlohmann::json::parse(text, nullptr, false);
  Secrets secrets;
  for (auto& [name, secret] : read.items())
    if (secret.is_string()) secrets[name] = secret;
  return secrets;
}
}  // namespace

std::string Host::Secret(const std::string& name) { return Load()[name]; }

void Host::SetSecret(const std::string& name, const std::string& secret) {
  auto secrets = Load();
  // A missing name reads as empty here, so deleting it again writes nothing.
  if (secrets[name] == secret) return;
  secrets[name] = secret;
  std::erase_if(secrets, [](auto& entry) { return entry.second.empty(); });
  // Invalid UTF-8 is replaced, where dump would otherwise throw.
  auto text = nlohmann::json(secrets).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
  // GCM needs a new nonce for each encryption under the same key.
  auto nonce = Random(nonceSize);
  std::string tag(tagSize, '\0');
  if (!Crypt(true, nonce, text, tag) || !Files::Write(Folder() + "/secrets", nonce + tag + text))
    Log::Error("a secret can't be saved");
}
