using System.Text.Json;

namespace Ostrevia.LocalServer;

/// <summary>The server does not do what it was asked to do.</summary>
sealed class RefusedException(int code, string message) : Exception(message)
{
    public int Code => code;
}

/// <summary>All that the game can ask, and the answers.</summary>
sealed class Methods(StateFile file, TimeProvider clock)
{
    // The player's own files count: they are the truth, and keep their last good copy themselves.
    const int NothingNewer = 101;
    const int Clicks = 100;

    ServerState State => file.State;

    /// <summary>Null stands for "OK".</summary>
    public object? Answer(string method, JsonElement parameters)
    {
        switch (method)
        {
            case "das.init_profile":
                return new { user_id = UserId(State.Login) };
            case "das.get_private_profile":
                return new { status = NothingNewer };
            case "das.set_profile_v2":
                return new { ts = clock.GetUtcNow().ToUnixTimeSeconds(), techMessage = Array.Empty<object>() };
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
            case "cln_get_contact_lists_ext" or "cln_get_leaderboard" or "get_public_users_info":
                return new { };
            case "das.gift_list":
                return new { value = Array.Empty<object>() };
            case "das.guest_get_click":
                return new { status = Clicks, value = Array.Empty<object>() };

            case "das.remove_account":
                throw new RefusedException(403, "there is no account, only the player's city");
            default:
                throw new RefusedException(404, "unknown method");
        }
    }

    /// <summary>The friend code. It follows from the login alone, so that it outlives a lost state.</summary>
    static int UserId(string login) => 10_000_000 + Convert.ToInt32(login[..6], 16);
}
