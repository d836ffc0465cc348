/*
 * Answers requests for a player's profile and keeps the statistics shown in it. Each GameEnded
 * event goes to Count, which updates the team or the solo record in the account. Show reads both
 * records later and describes them together and separately.
 */
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>The public profile of a player with his statistics.</summary>
sealed class Profiles(Calendar calendar, People people, Tables tables)
{
    public void Register(Routes routes)
    {
        routes.On<UserProfileRequest>(Show);
        tables.GameEnded += Count;
    }

    void Show(Person person, UserProfileRequest request)
    {
        if (people.Find(request.uid) is not { } other)
        {
            // The response carries an empty user along with the error code, so it is never sent
            // without one.
            person.Send(new UserProfileResponse { error_code = (int)Refusal.Other, User = new() });
            return;
        }
        var statistics = other.Account.Statistics;
        person.Send(new UserProfileResponse
        {
            User = other.Account.ToCard(),
            friendCount = people.FriendsOf(other).Count(),
            country = "-",
            FriendAddStatus = StatusFor(person, other),
            BoughtGiftHimself = other.HasBoughtOwnGift() ? 1 : 0,
            totalStats = Describe(statistics.Team, statistics.Solo),
            teamStats = Describe(statistics.Team),
            soloStats = Describe(statistics.Solo),
        });
    }

    // 0: can't be a friend; 1: can be asked; 2: was asked. Friends can be asked, because the panel reads it again when they are removed.
    int StatusFor(Person person, Person other) =>
        person == other || person.IsSeparatedFrom(other) ? 0
        : person.Account.Contacts.HasAsked(other.Account.Id, calendar.Today) ? 2
        : 1;

    /// <summary>
    /// The mode of the game picks one record, so a game is never counted in both and the total can
    /// be their plain sum.
    /// </summary>
    static void Count(GameOutcome outcome)
    {
        var (game, statistics) = (outcome.Game, outcome.Person.Account.Statistics);
        var record = game.Mode.IsSolo ? statistics.Solo : statistics.Team;
        record.Games++;
        if (outcome.IsWinner) record.Wins++;
        record.Bostons += game.History.Count(round => HasEveryBook(round, outcome.Seat, game.Mode.IsSolo));
    }

    /// <summary>
    /// Partners sit opposite each other, so in a team game seats 1 and 3 are one side, as both are
    /// odd. A round in which nobody took a book would pass the second condition, and the first one
    /// excludes it.
    /// </summary>
    static bool HasEveryBook(RoundResult round, int seat, bool isSolo)
    {
        var books = round.roundScorePlayer!;
        bool IsOwn(int other) => isSolo ? other == seat : other % 2 == seat % 2;
        return books.Any(row => row.trickNumber > 0) && books.All(row => row.trickNumber == 0 || IsOwn(row.position));
    }

    /// <summary>
    /// Takes one record or several and adds them up before it calculates the rate, since an average
    /// of two rates would be wrong. 3 wins in 4 games and 0 in 6 give 30 percent. The 100f makes
    /// the division fractional, and no games give 0.
    /// </summary>
    static UserProfileStats Describe(params GameRecord[] records)
    {
        var (games, wins) = (records.Sum(record => record.Games), records.Sum(record => record.Wins));
        return new()
        {
            gamesPlayed = games,
            gamesWon = wins,
            boston = records.Sum(record => record.Bostons),
            SuccessRate = games == 0 ? 0 : 100f * wins / games,
        };
    }
}

sealed class GameRecord
{
    public int Games { get; set; }
    public int Wins { get; set; }

    /// <summary>Rounds in which the player's side took every book.</summary>
    public int Bostons { get; set; }
}

sealed class Statistics
{
    public GameRecord Team { get; set; } = new();
    public GameRecord Solo { get; set; } = new();
}

sealed partial class Account
{
    public Statistics Statistics { get; set; } = new();
}
