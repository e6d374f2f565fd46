namespace Ostrevia.Game;

/// <summary>
/// The kinds of things on which a visiting friend can leave a tap. A stand is known by the id of its key object, a train or a car by its
/// number.
/// </summary>
public enum ClickType { Parking, Train, Car }

/// <summary>
/// Packs what was tapped into one number of 32 bits, for the save and the server. The top four bits are the kind of the thing, and the other
/// bits are its id.
/// </summary>
public static class GuestDataPacker
{
    const int STRIDE = 28, MASK_ID = 0x0FFFFFFF;

    public static long Pack(ClickType type, int id) => ((int)type << STRIDE) | (id & MASK_ID);

    public static (ClickType Type, int Id) Unpack(long value) => ((ClickType)(int)(value >> STRIDE), (int)(value & MASK_ID));
}
