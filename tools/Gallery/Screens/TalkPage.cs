/*
 * Fills the chat and the emoji service, leads through the social panel's tabs, then closes it and
 * lets messages appear at the seats beside bids. Say puts a text into the model's chat and
 * announces it by signal; emojis are only announced. The spectator and the emoji sets are prepared
 * first, because Say and the later steps use them.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Game;
using Quellin.Protocol;

namespace Quellin.Gallery;

/// <summary>The chat, a set of emojis, a set that has to be bought, and the messages at the seats.</summary>
sealed class TalkPage() : GamePage("Talk at a table")
{
    /// <summary>
    /// Seat -1 stands for the first spectator.
    /// </summary>
    static readonly (int Seat, string Words)[] Lines =
    [
        (2, "Hello"), (1, "Good Luck"), (0, "Hello everybody"), (-1, "What a hand!"), (3, "Spades again ... I had hoped for something else"),
        (2, "Nice Hand"), (0, "Thank You!"), (3, "Faster Please")
    ];

    public override float[] Moments => [1, 3, 5, 7];

    protected override IEnumerator<Wait> Play()
    {
        Model.AddSpectator(Person(19, "Greta Holm", 38_100, 12));
        var emojis = Get<IEmojiService>();
        // Set n has the emojis 10n + 1 to 10n + 8, so set 2 has 21 to 28. Only set 1 is owned, for
        // 6 days and 6 hours.
        emojis.Init([.. Enumerable.Range(1, 4).Select(set => new GetCashItemsInfoResponse.EmojiSetPrint
        {
            Id = set, Price = 40, TimeDays = 7, SortOrder = set, Emojis = [.. Enumerable.Range(10 * set + 1, 8)]
        })], [new() { Id = 1, RemainingSeconds = 540_000 }], []);
        foreach (var (seat, words) in Lines) Say(seat, words);
        var panel = Scene.Find<SocialPanel>()!;
        panel.Open();
        yield return Wait.For(2);
        panel.Find<TabBar>()!.Selected = 1;
        yield return Wait.For(2);
        // Set 2 isn't among the owned ones, so this is the set that has to be bought.
        Get<EmojiSetClickedSignal>().Dispatch(emojis.GetEmojiSet(2)!);
        yield return Wait.For(1.5);
        panel.Close();
        Screen.OnBidReceived(2, 4, RankRule.UPTOWN, 1, Nothing);
        Screen.OnBidReceived(3, 0, RankRule.NOTRUMP, 0, Nothing);
        yield return Wait.For(0.5);
        Say(-1, "Haha");
        // The text is an emoji's number: 16 lies in set 1, and 23 below in set 2.
        Get<ChatSignal>().Dispatch(new("16", Model.players![1], 1, EChatType.Emoji));
        Say(2, "Nice Hand");
        Say(3, "That was my last trump!");
        Get<ChatSignal>().Dispatch(new("23", Model.players[0], 0, EChatType.Emoji));
    }

    void Say(int seat, string words)
    {
        // A negative seat takes spectators[0], so a spectator must have been added. The item keeps
        // the seat as given, -1 included.
        var item = new ChatItem(words, seat < 0 ? Model.spectators![0] : Model.players![seat], seat, EChatType.Chat);
        Model.AddChat(item, words);
        Get<ChatSignal>().Dispatch(item);
    }
}
