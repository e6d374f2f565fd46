namespace Ostrevia.Game;

/// <summary>What a visitor can tap. A stand goes by the id of its key object, a train or car by its index in the traffic.</summary>
public enum ClickType { Parking, Train, Car }

/// <summary>Makes one number of a tapped thing, for the save and the wire: the kind in the top four of 32 bits, the id below.</summary>
public static class GuestDataPacker
{
    const int STRIDE = 28, MASK_ID = 0x0FFFFFFF;

    public static long Pack(ClickType type, int id) => ((int)type << STRIDE) | (id & MASK_ID);

    public static (ClickType Type, int Id) Unpack(long value) => ((ClickType)(int)(value >> STRIDE), (int)(value & MASK_ID));
}
