namespace Ostrevia.Game;

/// <param name="Profile">the private profile in Base64; empty when the server has sent none</param>
/// <param name="SaveNumber">the number of the save that the server has sent; 0 when it has sent none</param>
/// <param name="RemovalTime">seconds until the account is removed; 0 when it stays, and below 0 when it is already gone</param>
public readonly record struct ServerData(string Profile, int SaveNumber, int RemovalTime);
