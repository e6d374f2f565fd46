namespace Ostrevia.Game;

/// <summary>What a vehicle is; a guest is an aircraft of somebody else's.</summary>
public enum TransportType { None = -1, Aircraft, Truck, Guest }
