namespace Ostrevia.Game;

/// <summary>The kind of a flying reward. It decides where the reward flies and how it moves.</summary>
public enum DropType { Hard, Soft, Item, Experience, Passengers, CollectibleItem, Diesel, Kerosene, EventToken, Chest }

/// <summary>A reward that the player sees fly.</summary>
public interface IDropInfo
{
    /// <summary>The entity that flies; null when only an icon flies.</summary>
    Entity? DropEntity { get; }
    DropType DropType { get; }
    string IconName { get; }
    int Count { get; }
}

public sealed record DropBlank(Entity? DropEntity, DropType DropType, string IconName, int Count) : IDropInfo
{
    public DropBlank(Entity entity, int count) : this(entity, GetDropType(entity), EntityExtension.SmallIcon(entity.Id), count) { }

    public DropBlank(DropType dropType, string iconName, int count) : this(null, dropType, iconName, count) { }

    static DropType GetDropType(Entity entity) =>
        entity.HasTag(GameConst.MONEY_HARD_TAG_ID) ? DropType.Hard
        : entity.HasTag(GameConst.MONEY_TAG_ID) ? DropType.Soft
        : entity.HasTag(GameConst.EXPERIENCE_TAG_ID) ? DropType.Experience
        : entity.HasTag(GameConst.PASSENGERS_TAG_ID) ? DropType.Passengers
        : entity.HasTag(GameConst.COLLECTIBLE_ITEM_TAG_ID) ? DropType.CollectibleItem
        : entity.HasTag(GameConst.FUEL_A_TAG_ID) ? DropType.Kerosene
        : entity.HasTag(GameConst.FUEL_T_TAG_ID) ? DropType.Diesel
        : entity.HasTag(GameConst.EVENT_TOKEN_TAG_ID) ? DropType.EventToken
        : entity.HasTag(GameConst.CHEST_TAG_ID) ? DropType.Chest
        : entity.GetTypeByPassengerEntity() is not PassengerType.Common ? DropType.Passengers
        : DropType.Item;
}
