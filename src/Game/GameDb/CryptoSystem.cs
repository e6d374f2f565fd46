using System.Security.Cryptography;
using System.Text;

namespace Ostrevia.Game;

/// <summary>
/// Encrypts and decrypts the database and the text tables: AES-128 in CBC mode, with the initialisation vector in the first 16 bytes. The key
/// lies beside the encrypted files, so the encryption keeps nothing secret. Never use this class to protect anything else.
/// </summary>
public sealed class CryptoSystem(byte[] savedKey)
{
    /// <summary>The name of the asset that holds the key, in Base64.</summary>
    public const string KeyAsset = "content_key";

    const int VectorLength = 16;

    /// <summary>Reads the key from the assets.</summary>
    public static async Task<CryptoSystem> Load(IResourceSystem resourceSystem) =>
        new(Convert.FromBase64String(await resourceSystem.LoadStringAsync(KeyAsset)));

    public byte[] Decode(ReadOnlySpan<byte> bytes)
    {
        if (bytes.Length < VectorLength) throw new CryptographicException("The asset is too short to be enciphered.");
        using var aes = Cipher();
        return aes.DecryptCbc(bytes[VectorLength..], bytes[..VectorLength]);
    }

    public byte[] Encode(ReadOnlySpan<byte> bytes)
    {
        using var aes = Cipher();
        return [.. aes.IV, .. aes.EncryptCbc(bytes, aes.IV)];
    }

    /// <summary>Decrypts an asset that is written in Base64. The result is a text in UTF-8.</summary>
    public byte[] DecodeUtf8FromBase64(string text) => Decode(Convert.FromBase64String(text));

    public string EncodeUtf8InBase64(string text) => Convert.ToBase64String(Encode(Encoding.UTF8.GetBytes(text)));

    Aes Cipher()
    {
        var aes = Aes.Create();
        aes.Key = savedKey;
        return aes;
    }
}
