using System.Security.Cryptography;
using System.Text;

namespace Ostrevia.Game;

/// <summary>
/// The cipher of the database and the text tables: AES-128 in CBC mode, the first 16 bytes being the initialisation
/// vector. The content build makes the key and ships it beside them, so it keeps nothing secret: use it for nothing else.
/// </summary>
public sealed class CryptoSystem(byte[] savedKey)
{
    /// <summary>The asset that holds the key, in Base64.</summary>
    public const string KeyAsset = "content_key";

    const int VectorLength = 16;

    /// <summary>With the key of the assets that lie beside the game.</summary>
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

    /// <summary>The UTF-8 text of an asset.</summary>
    public byte[] DecodeUtf8FromBase64(string text) => Decode(Convert.FromBase64String(text));

    public string EncodeUtf8InBase64(string text) => Convert.ToBase64String(Encode(Encoding.UTF8.GetBytes(text)));

    Aes Cipher()
    {
        var aes = Aes.Create();
        aes.Key = savedKey;
        return aes;
    }
}
