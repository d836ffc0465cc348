/*
 * Passes chat messages and emoji from one player to the occupants of the same table. Both handlers
 * check their own conditions first and then share Tell, which checks the table and the rate limit,
 * builds one answer and sends it round. A request that fails any of these checks is refused with
 * the same reason.
 */
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>What people say at a table, in words or by emoji. None of it is kept.</summary>
sealed class Talk(Loop loop)
{
    const int LongestMessage = 120;

    readonly RateLimit limit = new(loop, 5, seconds: 10);

    public void Register(Routes routes)
    {
        routes.On<ChatRequest>(Say);
        routes.On<SendEmojiRequest>(ShowEmoji);
    }

    void Say(Person person, ChatRequest request)
    {
        string message = VisibleText.Of(request.message ?? "");
        bool maySpeak = person.Table is { Terms.IsMute: false } && !person.Account.IsBanned(BanType.voice);
        // The length counts after cleaning, so a message of nothing but invisible characters is
        // refused as empty.
        if (!maySpeak || message.Length is 0 or > LongestMessage) person.Refuse(request.Command, Refusal.Other);
        else Tell(person, request, Answer);

        ChatResponse Answer(Occupant speaker) =>
            new() { position = speaker.IsWatching ? person.Account.Id : speaker.Seat, message = message };
    }

    void ShowEmoji(Person person, SendEmojiRequest request)
    {
        var set = CashItem.Of(CashItemKind.EmojiSet).FirstOrDefault(set => set.Emojis.Contains(request.EmojiId));
        bool isUnlocked = set is not null && person.Account.OwnedItems.SecondsLeft(set, loop.Now) > 0;
        if (!isUnlocked) person.Refuse(request.Command, Refusal.Other);
        else Tell(person, request, _ => new SendEmojiResponse { SenderId = person.Account.Id, EmojiId = request.EmojiId });
    }

    void Tell(Person person, Request request, Func<Occupant, Response> message)
    {
        // Take comes last, so a request refused for its table uses up nothing of the limit that
        // chat and emoji share.
        if (person.Table is not { IsPractice: false } table || !limit.Take(person))
        {
            person.Refuse(request.Command, Refusal.Other);
            return;
        }
        var answer = message(table.Find(person));
        foreach (var occupant in table.Occupants)
        {
            // An occupant without a person gives null, which isn't false, and is skipped like one
            // who has blocked the sender.
            if (occupant.Person?.HasBlocked(person) == false) occupant.Send(answer);
        }
    }
}
