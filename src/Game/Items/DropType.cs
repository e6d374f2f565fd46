namespace Ostrevia.Game;

/// <summary>What a flying reward is, which decides where it flies and how it moves.</summary>
public enum DropType { Hard, Soft, Item, Experience, Passengers, CollectibleItem, Diesel, Kerosene, EventToken, Chest }
