namespace Ostrevia.Game;

/// <param name="Profile">the private profile in Base64; empty when the server has none that is newer</param>
/// <param name="SaveNumber">the number of the save on the server</param>
/// <param name="RemovalTime">seconds until the account is removed; 0 when it stays</param>
public readonly record struct ServerData(string Profile, int SaveNumber, int RemovalTime);
