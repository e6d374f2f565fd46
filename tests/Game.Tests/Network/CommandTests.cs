/*
 * Compares the exact text of the requests that commands build with what the servers expect. Each
 * row pairs a method name and its parameters with a command, and the test reads the command's body
 * and compares it character by character, so the order of properties and the escaping count too.
 * Nothing is sent, which is why the handlers can be null.
 */
using System.Text.Json;

namespace Ostrevia.Game.Tests;

public class CommandTests
{
    static readonly (string Method, string? Parameters, INetCommand Command)[] Commands =
    [
        ("das.gift_list", null, CmdListGift.Command(null)),
        ("das.set_profile_v2", """{"privateProfile":"+/8=","publicProfile":"","num":7,"version":"1.0.0"}""",
            CmdSetProfile.Command(null, [251, 255], [], 7, "1.0.0")),
        ("cln_request_for_contact", """{"apprUid":5,"groupName":"ZantorCity"}""", CmdRequestContact.Command(null, 5)),
        ("cln_cancel_request_for_contact", """{"apprUid":"5","groupName":"ZantorCity"}""", CmdCancelRequestContact.Command(null, 5)),
        ("cln_approve_request_for_contact", """{"requestorUid":"5","groupName":"ZantorCity"}""", CmdApproveRequestContact.Command(null, 5)),
        ("cln_reject_request_for_contact", """{"requestorUid":5,"groupName":"ZantorCity"}""", CmdRejectRequestContact.Command(null, 5)),
        ("get_public_users_info", """{"appid":1222,"__body__":{"tags":["friend_info"],"users":[5,6]}}""",
            CmdGetAllProfileInfo.Command(null, [5, 6])),
        ("ClnChangeStats", """{"$tables":["global"],"$mode":["default"],"level":{"$set":5}}""", CmdLevelUp.Command(null, 5)),
        ("ClnChangeStats", """{"__body__":{"$tables":["week"],"$mode":["9"],"counter":1}}""",
            CmdAddEventLeaderBoard.Command(null, "9", 1, "week", "", false)),
        ("ClnChangeStats",
            """{"__body__":{"$tables":["week"],"$mode":["9"],"counter":1,"$filter":{"tables":["week"],"modes":["9"],"stats":"x"}}}""",
            CmdAddEventLeaderBoard.Command(null, "9", 1, "week", "x", true)),
        ("GetStats", """{"__body__":{"tables":["week"],"modes":["9"]}}""", CmdGetStats.Command(null, "9", "week", "")),
    ];

    [Fact]
    public void ServersUnderstandWhatIsSent()
    {
        foreach (var (method, parameters, command) in Commands)
        {
            using var request = command.GetRequest("http://game.invalid/");
            string body = new StreamReader(request.Content!.ReadAsStream(TestContext.Current.CancellationToken)).ReadToEnd();
            using var json = JsonDocument.Parse(body);
            // The id cannot be known beforehand, so it is read from the body and put into the
            // expected text. Parsing it also proves that it is a Guid.
            var id = Guid.Parse(json.RootElement.GetProperty("id").GetString()!);
            // A command without parameters leaves out "params" altogether instead of sending null.
            string end = parameters is null ? "" : $",\"params\":{parameters}";
            Assert.Equal($$"""{"jsonrpc":"2.0","id":"{{id}}","method":"{{method}}"{{end}}}""", body);
        }
    }
}
