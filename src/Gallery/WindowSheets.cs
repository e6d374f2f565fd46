/*
 * Starts the game once in a hidden window and, for each requested name, sets off one on-screen
 * sample, lets some frames pass and saves a picture. Make reads the options, builds the stage,
 * window, runner and overlay, and runs Start to its end; only then does it take the services that
 * the entries of Windows need. The samples share that one game, so each is cleared away before the
 * next, while items added to the inventory carry over.
 */
using Ostrevia.Art;
using Ostrevia.Game;

namespace Ostrevia.Gallery;

/// <summary>
/// Plays the real game and takes a picture of each of its windows:
/// <c>windows [NAMES] [size=1920x1080] [longer=40] [after=1]</c>; longer adds so many per cent to all texts, after is in
/// seconds.
/// </summary>
static class WindowSheets
{
    /// <summary>
    /// Each key is both the name to ask for and a part of the picture's file name. An entry only
    /// sets its sample going; Make then plays the frames in which it appears. Texts are looked up
    /// when the entry runs, which is after Make has called Lengthen.
    /// </summary>
    static readonly Dictionary<string, Action<ServicesSystem>> Windows = new()
    {
        ["question"] = services => Send(services, new TwoButtonsAttentionPopupMessage(
            Say(services, "text_exit_game_inquiry"), new(Say(services, "btn_quit")), new())),
        ["countdown"] = services => Send(services, new TimerAttentionPopupMessage(
            Say(services, "text_not_enough_electricity"),
            services.Get<ITimeService>().NowUtcUnixTime + 4000,
            new(Say(services, "btn_ok"))) { Message2 = Say(services, "text_time_left") }),
        ["price"] = services => Send(services, new BuyAttentionPopupMessage(
            Say(services, "text_not_enough_electricity"),
            Say(services, "btn_buy"),
            GameConst.HARD_ID,
            "12",
            null,
            Say(services, "btn_cancel"),
            null,
            "",
            0,
            "")),
        ["dialog"] = services => services.Get<IDialogService>().ShowDialog(new()
        {
            MessageLocalizationKey = "4_2_orlena_first_quest",
            UnderlineMessageLocalizationKey = "text_tap_to_continue",
            Type = DialogService.DialogType.MessageOverlayAndUnderline,
        }),
        ["toast"] = services => Send(services, new ToastMessage(Say(services, "text_toaster_only_city"))),
        ["words"] = services => Send(services, new TextPopupMessage(new("-50 coins", "Icon_Currency_Soft"), new(700, 500))),
        ["wait"] = services => services.Get<IScreenBlockSystem>().WaitScreen(true),
        ["flying"] = services => services.Get<IDropViewService>().WorldDrop(
            new(-18, 4, 24), [new DropBlank(Item(services, 35), 1234), new DropBlank(Item(services, 5001), 3), new DropBlank(Item(services, 51), 12)]),
        ["hint"] = services => Send(services, new ItemHintPopupMessage(Item(services, 5001), new(new(1300, 700), new(100)))),
        ["rewards"] = services => Send(services, new PossibleRewardsMessage(Contents(services, 6702), new(new(500, 400), new(100)))),
        ["truck"] = services => Send(services, new IdleTruckPossibleRewardWindowMessage(
            [
                new() { GameItem = Item(services, 35), Count = 120, Chance = 1 },
                new() { GameItem = Item(services, 51), Count = 4, Chance = 1 },
                .. Contents(services, 6702),
            ],
            new KeyObject(1, 0, services.Get<IDb>().GetEntitiesByTagId(6501)[0], null))),
        ["chest-preview"] = services => Send(services, new ChestPreviewWindow(Item(services, 6705), IsPreview: false)),
        ["chest-info"] = services => Send(services, new ChestInfoMessage(Item(services, 6704))),
        ["shortage"] = services => Send(services, new ItemShortageMessage(
            [new InventoryItem(Item(services, 5001), 12), new InventoryItem(Item(services, 12), 40), new InventoryItem(Item(services, 5031), 8)])),
        ["chests"] = services =>
        {
            foreach (var (chest, count) in new[] { (6701, 3), (6704, 1), (6705, 25) })
                services.Get<IInventoryService>().AddItem(chest, count, new TutorialContext());
            Send(services, new ChestHudWindowMessage());
        },
        ["chests-for-sale"] = services => Send(services, new ChestHudWindowMessage(Item(services, 6702))),
        ["chest"] = services =>
        {
            services.Get<IInventoryService>().AddItem(6706, 5, new TutorialContext());
            Send(services, new ChestOpenWindow(Item(services, 6706), 3));
        },
    };

    public static void Make(string folder, string[] options)
    {
        // Gives the text after "name=" in the first option that starts so: "size=1280x720" gives
        // "1280x720". Without such an option, the default stands.
        string Option(string name, string otherwise) => options.FirstOrDefault(option => option.StartsWith(name + "="))?[(name.Length + 1)..] ?? otherwise;
        int[] size = [.. Option("size", "1920x1080").Split('x').Select(int.Parse)];
        // Only the first option without "=" counts, as a list with commas: "toast,hint" gives two
        // names. Without one, the keys of all entries are joined and split the same way.
        string[] names = [.. options.Where(option => !option.Contains('=')).DefaultIfEmpty(string.Join(',', Windows.Keys)).First().Split(',')];
        Models.Shades = ShadeStore.FromAssets();
        using var stage = new Stage();
        using var window = new GameWindow(stage, "Gallery", size[0], size[1], hidden: true);
        using var runner = new Runner(stage, Directory.CreateTempSubdirectory("gallery").FullName, _ => { });
        using var overlay = new InterfaceOverlay(window, runner.Interface);
        window.Overlay = overlay;
        stage.RunUntilDone(() => Start(runner), 600);
        var services = runner.Services;
        ((LocalizationService2)services.Get<ILocalizationService>()).Lengthen(int.Parse(Option("longer", "0")) / 100f);
        foreach (string name in names)
        {
            // An unknown name throws here, after the pictures of the names before it have been
            // saved.
            Windows[name](services);
            Play(float.Parse(Option("after", "1"), System.Globalization.CultureInfo.InvariantCulture));
            window.SavePicture(Path.Combine(folder, $"window-{name}-{size[0]}.png"));
            while (services.Get<IWindowQueueController>().HasWindowsInQueue) services.Get<IWindowQueueController>().CloseTopWindow();
            // Undoes what the "wait" sample switched on, and runs after the other samples as well.
            services.Get<IScreenBlockSystem>().WaitScreen(false);
            // These are 80 frames, in which the remains of a sample can go away before the next
            // one begins.
            Play(4);
        }

        void Play(float seconds)
        {
            // The number of frames is rounded up: 1 second gives 20 frames, 0.12 gives 3, and 0
            // gives none.
            for (int i = 0; i < 20 * seconds; i++) stage.Frame(1 / 20f);
        }
    }

    /// <summary>
    /// Begins the runner's start and answers the notices that come up meanwhile, since no player is
    /// there to press a button. Yielding between two looks keeps the loop from holding its thread.
    /// </summary>
    public static async Task Start(Runner runner)
    {
        var start = runner.Start();
        while (!start.IsCompleted)
        {
            // Presses the last button, so a notice needs at least one. The check is repeated on
            // each pass, which also answers several notices in a row.
            if (runner.Screen.Notice is { } notice) runner.Screen.Press(notice.Buttons[^1]);
            await Task.Yield();
        }
    }

    /// <summary>
    /// The id must exist in the database, as the callers use the result without checking for null.
    /// </summary>
    static Entity Item(ServicesSystem services, int id) => services.Get<IDb>().GetEntitiesById(id)!;

    static List<DropItem> Contents(ServicesSystem services, int chest) => services.Get<IDropProviderService>().GetPreviewDropItems(Item(services, chest));

    static string Say(ServicesSystem services, string key) => services.Get<ILocalizationService>().Localize(key);

    static void Send<T>(ServicesSystem services, T message) => services.Get<IMessageService>().SendMessage(message);
}
