namespace Ostrevia.Game;

/// <summary>The kind of a vehicle. A guest is an aircraft that belongs to somebody else.</summary>
public enum TransportType { None = -1, Aircraft, Truck, Guest }
