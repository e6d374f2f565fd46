namespace Ostrevia.Game;

/// <summary>
/// Opens the window of the reserve hangar or garage, and puts vehicles into the reserve. When the player does not have the building yet, he is
/// offered the way to the shop.
/// </summary>
public sealed class ReserveAccess(
    ITransportReserveSystem reserve, TripChecks checks, FleetQuestions questions, IFleetWindows windows, IDb db, IMessageService messages)
{
    public void Open(TransportType type)
    {
        if (!RefuseWithoutReserve(type)) LeaveFor(type, new OpenReserveWindowMessage(type));
    }

    public void PutInReserve(Transport transport)
    {
        if (checks.RefuseUnderWay(transport) || checks.RefuseWornOut(transport) || RefuseWithoutReserve(transport.TransportType)) return;
        var kind = FleetActionKind.Of(transport);
        if (reserve.CanPutInReserve(transport))
        {
            var yes = questions.Answer(GameConst.BTN_OK, () => reserve.TryPutInReserve(transport));
            questions.Ask("text_reserve_inquiry", kind.ReserveQuestionWindowName, yes);
        }
        else
        {
            questions.Ask(kind.ReserveFullKey, "no_free_reserve_stand", questions.ShowMe(() => Open(kind.Type)));
        }
    }

    bool RefuseWithoutReserve(TransportType type)
    {
        if (reserve.IsReserveHangarBuild(type)) return false;
        var kind = FleetActionKind.Of(type);
        var building = db.GetEntitiesById(kind.ReserveBuildingId)!;
        var showMe = questions.ShowMe(() => LeaveFor(type, new ShowShopEntityMessage(building)));
        questions.Ask(kind.NoReserveKey, kind.NoReserveWindowName, showMe);
        return true;
    }

    void LeaveFor<TMessage>(TransportType type, TMessage message)
    {
        windows.CloseAll(type);
        messages.SendMessage(message);
    }
}
