namespace Ostrevia.Game;

// Messages by which any part of the game opens a window for something on the map, or points at it.

/// <summary>Offers the block of land around a tile.</summary>
public sealed record BuyExpansionMessage(Tile Tile);

public sealed record OpenCommercialContractBuildingWindowMessage(KeyObject BuildingObject, bool UseArrow = false);

public sealed record OpenCargoStorageWindowMessage(KeyObject? KeyObject = null);

public sealed record OpenFlightWindowOnAircraftMessage(KeyObject KeyObjectTransport);

public sealed record OpenTruckContractWindowOnTransportMessage(KeyObject KeyObjectTransport);

/// <summary>Lets an arrow point at a building when the camera has arrived there.</summary>
public sealed record ShowArrowOnObjectAfterTraceMessage(ArrowType ArrowType, KeyObject KeyObject);
