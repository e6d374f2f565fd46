using System.Text.Json;

namespace Ostrevia.LocalServer;

/// <summary>Thrown when the server does not do what it was asked to do. The game gets the code and the message as an answer.</summary>
sealed class RefusedException(int code, string message) : Exception(message)
{
    public int Code => code;
}

/// <summary>All methods of the servers for profiles, friends and ratings that the game can call, and the answers.</summary>
sealed class Methods
{
    // The code for "the server has no newer city". The local server keeps no city at all, because the player's folder holds the city and its
    // last good copy.
    const int NothingNewer = 101;

    readonly StateFile _file;
    readonly Neighbours _neighbours;
    readonly Neighbourhood _neighbourhood;
    readonly Ratings _ratings;

    public Methods(StateFile file, TimeProvider clock, Func<Calendar> calendar)
    {
        _file = file;
        _neighbours = new(file, clock);
        _neighbourhood = new(file, _neighbours, calendar);
        _ratings = new(file, _neighbours, calendar);
    }

    ServerState State => _file.State;
    Contacts Contacts => _neighbourhood.Contacts;

    /// <summary>Answers a call. Returns null for a plain "OK".</summary>
    /// <param name="method">what the server is asked to do</param>
    /// <param name="parameters">the arguments of the call; undefined when the method takes none</param>
    /// <param name="user">the other player whom the call is about; 0 for none</param>
    public object? Answer(string method, JsonElement parameters, int user)
    {
        _neighbourhood.CatchUp();
        switch (method)
        {
            case "das.init_profile":
                return new { user_id = State.UserId };
            case "das.get_private_profile":
                return new { status = NothingNewer };
            case "das.set_profile_v2":
                return new { ts = _neighbours.Now, techMessage = _neighbourhood.Mailbox.Letters() };
            case "das.set_profile_level":
                State.Level = parameters.GetProperty("level").GetInt32();
                return null;
            case "das.set_profile_info_v3":
                State.Card = parameters.GetProperty("info").Deserialize<PublicCard>(StateFile.Format);
                return null;

            case "das.get_directive":
                return new { value = JsonSerializer.SerializeToElement(State.Directives, StateFile.Format) };
            case "das.accept_directive":
                int accepted = parameters.GetProperty("ts").GetInt32();
                State.Directives.RemoveAll(directive => directive.Ts == accepted);
                return null;

            case "cln_cs_login":
                return null;
            case "get_public_users_info":
                return _neighbours.UsersInfo(parameters.GetProperty("__body__").GetProperty("users").Deserialize<int[]>()!);
            case "das.get_profile_info":
                return Neighbours.Has(user) ? new { value = _neighbours.Info(user) } : throw new RefusedException(404, "no such player");
            case "das.get_public_profile":
                return Neighbours.Has(user) ? Cities.PublicProfileOf(user, _neighbours.Level(user)) : throw new RefusedException(404, "no such player");
            case "cln_get_leaderboard":
                return parameters.GetProperty("gameMode").GetString() == "default" ? Contacts.Suggestions() : _ratings.Board(parameters);
            case "ClnChangeStats":
                return _ratings.ChangeStats(parameters);
            case "GetStats":
                return _ratings.GetStats(parameters);

            case "cln_get_contact_lists_ext":
                return Contacts.Lists();
            case "cln_request_for_contact":
                Contacts.Request(Number(parameters, "apprUid"));
                return null;
            case "cln_cancel_request_for_contact":
                Contacts.Cancel(Number(parameters, "apprUid"));
                return null;
            case "cln_approve_request_for_contact":
                Contacts.Approve(Number(parameters, "requestorUid"));
                return null;
            case "cln_reject_request_for_contact" or "cln_break_approval_contact":
                Contacts.TurnAway(Number(parameters, "requestorUid"));
                return null;

            case "das.gift_list":
                return _neighbourhood.Gifts.List();
            case "das.gift_send":
                _neighbourhood.Gifts.Send(Number(parameters, "target"));
                return null;
            case "das.gift_accept":
                _neighbourhood.Gifts.Accept(Number(parameters, "giftId"));
                return null;
            case "das.gift_all_accept":
                _neighbourhood.Gifts.AcceptAll(parameters.GetProperty("ids").Deserialize<int[]>()!);
                return null;
            case "das.prepared_message":
                _neighbourhood.Mailbox.PostPrepared(parameters.GetProperty("key").GetString());
                return null;
            case "das.message_accept":
                _neighbourhood.Mailbox.Accept(Number(parameters, "msgId"));
                return null;

            case "das.guest_get_click":
                return _neighbourhood.Taps.Waiting();
            case "das.guest_clear_click":
                _neighbourhood.Taps.Clear();
                return null;
            case "das.guest_add_click":
                _neighbourhood.Taps.TapInCityOf(user);
                return null;

            case "das.remove_account":
                throw new RefusedException(403, "there is no account, only the player's city");
            default:
                throw new RefusedException(404, "unknown method");
        }
    }

    /// <summary>Reads a number, which some calls send as a text.</summary>
    static int Number(JsonElement parameters, string name) => parameters.GetProperty(name).Deserialize<int>(JsonSerializerOptions.Web);
}
