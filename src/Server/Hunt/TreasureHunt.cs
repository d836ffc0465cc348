/*
 * Leads a player through the treasure hunt, from the map to the tables and back. Enter puts him in
 * the room, JoinStep takes the fee if he has no run yet and hands him to the search, and the
 * search opens a table with this object as its host. After a game, Book changes the run in his
 * account and keeps the answer in results, and Tell sends it, so Book has to come first. The run
 * belongs to the account and outlasts a lost connection; the handlers for login and connection
 * take the player back to it.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Quellin.Protocol;

namespace Quellin.Server;

/// <summary>The treasure hunt: an event with a map on which each won game is a step.</summary>
sealed class TreasureHunt : ITableHost
{
    /// <summary>How much a client's countdown for a chest may be ahead of the server's.</summary>
    static readonly TimeSpan clockTolerance = TimeSpan.FromSeconds(3);

    /// <summary>The kind of the messages that invite to an event, and their button.</summary>
    public const string Message = "treasurehunt";

    /// <summary>
    /// The message list shows the first line, up to 33 characters; this one has 30.
    /// </summary>
    const string Invitation = "A new treasure hunt has begun!\nThe grand prize is waiting.";

    static readonly Extras extras = new() { Button = Message };

    readonly Loop loop;
    readonly People people;
    readonly Lobby lobby;
    readonly GameMessages messages;
    readonly HuntCalendar calendar;
    readonly HuntSearch search;

    /// <summary>What players are told of a game that was booked a moment ago.</summary>
    readonly Dictionary<Person, TreasureHuntGameEndStateResponse> results = [];

    public TreasureHunt(Loop loop, People people, Tables tables, Lobby lobby, GameMessages messages, SavedState state)
    {
        this.loop = loop;
        this.people = people;
        this.lobby = lobby;
        this.messages = messages;
        calendar = new(loop, people, state);
        // The rules are read when a party begins, not here, because they change with the event.
        search = new(loop, people, tables, calendar, (persons, accounts) =>
            tables.Open(Room.TreasureHunt, calendar.Rules.Terms, this, persons, accounts));
    }

    public void Register(Routes routes)
    {
        routes.On<JoinTreasureHuntRequest>(Enter);
        routes.On<JoinStepRequest>(JoinStep);
        routes.On<LeaveSearchOpponentRequest>((person, _) => search.Leave(person));
        routes.On<ReadyToPlayRequest>((person, _) => search.Answer(person));
        routes.On<BuyLivesRequest>(BuyLives);
        routes.On<TreasureHuntChestEndRequest>(EndChest);
        routes.Http("get_event_data", _ => DescribeEvents());
        routes.OnLogin((_, login) => login["events_data"] = DescribeEvents());
        routes.OnLogin((call, _) => Invite(call.Person));
        messages.AddKind(Message, Invitation, extras);
        routes.OnWelcome(AddEvent);
        routes.OnWelcome(BringBack);
        routes.OnConnected(ShowMap);
        routes.OnConnected(HuntCalendar.TellLostStep);
        routes.OnConnected(TellUnseenPrize);
        // A lost connection counts as a cancelled search.
        routes.OnDisconnected(search.Leave);
        lobby.RoomLeft += LeaveRoom;
        HuntTestCommands.Register(routes, loop, people, calendar);
        loop.Post(calendar.Start);
    }

    public void Greet(Person person) => Describe(person, lostChest: 0);

    /// <summary>
    /// Changes the account at once but sends nothing. If the player has no run, nothing is stored,
    /// and Tell stays silent too.
    /// </summary>
    public void Book(GameOutcome outcome)
    {
        var person = outcome.Person;
        var account = person.Account;
        if (account.Hunt.Run is not { } run) return;
        // The late chest has to go before the win is counted, or it would still be collected. In
        // an event with chests at 3, 7 and 9, a player on step 2 who wins too late loses chest 3,
        // aims at 7 and reaches step 3 without a prize.
        int lostChest = run.LoseLateChest(loop.Now);
        var prize = outcome.IsWinner ? run.Win(loop.Now) : null;
        if (!outcome.IsWinner) run.Lives--;
        // Winning the last step moves the run one past the end, such as to 11 of 10. The rules
        // come from the run's own event, because the calendar may have moved on during the game.
        bool hasArrived = run.Step > HuntRules.Of(run.EventId).Steps;
        // A run without hearts goes on while a refill is left, and waits for BuyLives.
        bool isOver = hasArrived || run.Lives == 0 && run.Refills == HuntRules.MostRefills;
        if (prize is not null)
        {
            GiveTo(account, prize);
            // Kept in the account in case the player isn't there to see the result; TakeBack or
            // TellUnseenPrize clears it.
            account.Hunt.UnseenPrize = $"{(hasArrived ? "You won the grand treasure!" : "You won a chest!")}\nYour prize is in your account: {List(prize)}.";
        }
        // This comes before the answer is built, so that PackagesFor gets null and offers no
        // hearts for a finished run. The local variable still holds the last number of hearts.
        if (isOver) account.Hunt.Run = null;
        results[person] = new()
        {
            IsWinner = outcome.IsWinner,
            NextStep = isOver ? 0 : run.Step,
            Prize = prize,
            LifePackages = PackagesFor(account.Hunt.Run),
            Lives = run.Lives,
            NextChestStep = isOver ? 0 : run.NextChest,
            RemainingChestTime = isOver ? 0 : ChestSeconds(run),
            ExpiredChestStep = lostChest,
            IsUserLeft = outcome.HasQuit,
        };
    }

    void GiveTo(Account account, JoinTreasureHuntResponse.BigPrizePrint prize)
    {
        account.Chips += prize.Coins;
        account.Cash += prize.Cash;
        // The ids in HuntRules have to be known to CashItem.Find, since a missing item isn't
        // handled here.
        foreach (var item in prize.CashItemPrizes ?? []) account.OwnedItems.Add(CashItem.Find(item.Id)!, item.Days, loop.Now);
    }

    public void Tell(GameOutcome outcome)
    {
        // Taking the result out means that a booking is reported at most once.
        if (!results.Remove(outcome.Person, out var result)) return;
        // The balances are read now rather than in Book, so they include what has changed in
        // between.
        result.Coins = outcome.Person.Account.Balance;
        result.Cash = outcome.Person.Account.Cash;
        outcome.Person.Send(result);
    }

    /// <summary>
    /// Without the text, TellUnseenPrize has nothing to send at the next connection.
    /// </summary>
    public void TakeBack(Person person) => person.Account.Hunt.UnseenPrize = null;

    void TellUnseenPrize(Person person)
    {
        var record = person.Account.Hunt;
        if (record.UnseenPrize is not { } text) return;
        record.UnseenPrize = null;
        messages.Send(person, text, new());
    }

    /// <summary>
    /// Leaves out what is zero or missing. The grand prize of the team event reads "100,000 coins,
    /// 100 cash, 5 shop items".
    /// </summary>
    static string List(JoinTreasureHuntResponse.BigPrizePrint prize)
    {
        var parts = new List<string>();
        if (prize.Coins > 0) parts.Add(string.Create(CultureInfo.InvariantCulture, $"{prize.Coins:N0} coins"));
        if (prize.Cash > 0) parts.Add($"{prize.Cash} cash");
        if (prize.CashItemPrizes is { Length: > 0 } items) parts.Add(items.Length == 1 ? "1 shop item" : $"{items.Length} shop items");
        return string.Join(", ", parts);
    }

    void Enter(Person person, JoinTreasureHuntRequest request)
    {
        // Once the event is closed, a player who is still inside with a run may go on, but nobody
        // else may enter.
        bool mayStay = HuntCalendar.IsInside(person) && person.Account.Hunt.Run is not null;
        var why = person.Table is not null || !calendar.IsOpen && !mayStay ? Refusal.InvalidOperation
            : person.Account.Level < calendar.Rules.Level ? Refusal.LevelTooLow
            : Refusal.None;
        if (why is not Refusal.None)
        {
            person.Refuse(request.Command, why);
            return;
        }
        person.Room = Room.TreasureHunt;
        // Entering costs nothing and starts no run; JoinStep does that with the first game.
        person.Account.Hunt.Run?.IsUnderWay = true;
        Describe(person, person.Account.Hunt.Run?.LoseLateChest(loop.Now) ?? 0);
    }

    void JoinStep(Person person, JoinStepRequest request)
    {
        var account = person.Account;
        var run = account.Hunt.Run;
        var why = WhyNotPlay(person, request.StepId);
        if (why is not Refusal.None)
        {
            person.Refuse(request.Command, why);
            // The event has closed and he has no run to finish, so there is nothing left for him
            // on the map.
            if (run is null && HuntCalendar.IsInside(person) && person.Table is null && !calendar.IsOpen) SendAway(person);
            return;
        }
        // WhyNotPlay has checked the balance and that the event is open, so the fee can be taken
        // here. Later steps of the run are free.
        if (run is null)
        {
            account.Chips -= calendar.Rules.Fee;
            run = account.Hunt.Run = HuntRun.Begin(calendar.EventId, step: 1, HuntRules.Lives, loop.Now);
        }
        person.Send(new JoinStepResponse { Step = run.Step, NewChipAmount = account.Balance, NextChestTime = ChestSeconds(run) });
        // A repeated request gets the answer above again, but Add ignores a player who is already
        // searching.
        search.Add(person);
    }

    /// <summary>
    /// The order decides which reason the client gets: the state of the player first, then the
    /// step, the ban and last the fee.
    /// </summary>
    Refusal WhyNotPlay(Person person, int step)
    {
        var account = person.Account;
        var run = account.Hunt.Run;
        bool isSolo = calendar.Rules.Terms.Mode.IsSolo;
        // A new run needs an open event, while a begun one can be played on after the end as long
        // as it has hearts.
        bool isPossible = HuntCalendar.IsInside(person) && person.Table is null && (run is null ? calendar.IsOpen : run.Lives > 0);
        if (!isPossible) return Refusal.InvalidOperation;
        // Without a run the first step is the one to play. Otherwise it must be the run's current
        // step, so none can be skipped or repeated.
        if (step != (run?.Step ?? 1)) return Refusal.InvalidArgument;
        if (account.IsBanned(isSolo ? BanType.solo : BanType.partnership))
            return isSolo ? Refusal.BannedFromSolo : Refusal.BannedFromPartnership;
        return run is null && account.Balance < calendar.Rules.Fee ? Refusal.TooFewChips : Refusal.None;
    }

    void BuyLives(Person person, BuyLivesRequest request)
    {
        var account = person.Account;
        var package = Array.Find(HuntRules.Packages, package => package.Id == request.Action);
        // Hearts are sold when none are left. The limit on refills needs no check here, because
        // Book ends a run that loses its last heart after the second refill.
        if (!HuntCalendar.IsInside(person) || person.Table is not null || account.Hunt.Run is not { Lives: 0 } run)
        {
            person.Refuse(request.Command, Refusal.InvalidOperation);
            return;
        }
        // Giving up ends the run. The answer below then reports 0 hearts from the local variable.
        if (request.Action == BuyLivesRequest.Cancel) account.Hunt.Run = null;
        else if (package is null)
        {
            person.Refuse(request.Command, Refusal.InvalidArgument);
            return;
        }
        else if (!Pay(account, package))
        {
            person.Refuse(request.Command, package.Currency is Currency.Cash ? Refusal.TooLittleCash : Refusal.TooFewChips);
            return;
        }
        else
        {
            // The package sets the number of hearts, which was 0: one for coins, three for cash.
            run.Lives = package.NumLives;
            run.Refills++;
        }
        person.Send(new BuyLivesResponse { RemainingCoins = account.Balance, RemainingCash = account.Cash, RemainingLives = run.Lives });
    }

    /// <summary>
    /// Takes the price from the balance of the package's currency, or changes nothing and returns
    /// false if that is too low.
    /// </summary>
    static bool Pay(Account account, TreasureHuntGameEndStateResponse.LifePackage package)
    {
        bool isCash = package.Currency is Currency.Cash;
        if ((isCash ? account.Cash : account.Balance) < package.Price) return false;
        if (isCash) account.Cash -= package.Price;
        else account.Chips -= package.Price;
        return true;
    }

    void EndChest(Person person, TreasureHuntChestEndRequest request)
    {
        if (person.Account.Hunt.Run is not { } run)
        {
            person.Refuse(request.Command, Refusal.InvalidOperation);
            return;
        }
        // With the tolerance of 3 seconds, a chest with 2 seconds left is given up, while one with
        // 5 seconds left stays and the answer corrects the client's countdown.
        run.LoseLateChest(loop.Now, clockTolerance);
        person.Send(new TreasureHuntChestEndResponse { NextChestStep = run.NextChest, NextChestTime = ChestSeconds(run) });
    }

    void LeaveRoom(Person person, Room room)
    {
        if (room != Room.TreasureHunt) return;
        search.Leave(person);
        person.Account.Hunt.Run?.IsUnderWay = false;
        // Enter would refuse him after the end, so a run he leaves then is over.
        if (!calendar.IsOpen) person.Account.Hunt.Run = null;
    }

    public static void SendAway(Person person)
    {
        person.Table?.Leave(person);
        person.Room = null;
        person.Send(new LeaveRoomResponse { chips = person.Account.Balance });
    }

    /// <summary>
    /// Sends the whole state of the map. Without a run, the step, hearts and chest are 0. If
    /// several states apply, a table counts before missing hearts, and those before a search.
    /// </summary>
    void Describe(Person person, int lostChest)
    {
        var run = person.Account.Hunt.Run;
        var rules = calendar.Rules;
        person.Send(new JoinTreasureHuntResponse
        {
            Rule = new()
            {
                Id = calendar.EventId,
                BetAmount = rules.Fee,
                TotalSteps = rules.Steps,
                BigPrize = rules.GrandPrize,
                ChestSteps = Array.ConvertAll(rules.Chests, chest => chest.Step),
                GameType = rules.Game,
            },
            UserState = new()
            {
                CurrentStep = run?.Step ?? 0,
                Lives = run?.Lives ?? 0,
                RemainingChestTime = run is null ? 0 : ChestSeconds(run),
                UserStateAction = person.Table is not null ? TreasureHuntUserState.Table
                    : run is { Lives: 0 } ? TreasureHuntUserState.BuyLife
                    : search.Has(person) ? TreasureHuntUserState.SearchOpponent
                    : TreasureHuntUserState.Lobby,
                LifePackages = PackagesFor(run),
                CollectedChests = run?.CollectedChests ?? [],
                ExpiredChestStep = lostChest,
                NextChestStep = run?.NextChest ?? 0,
            },
        });
    }

    /// <summary>Once an event. The first one greets a new player by itself.</summary>
    void Invite(Person person)
    {
        var record = person.Account.Hunt;
        bool canPlay = calendar.IsOpen && person.Account.Level >= calendar.Rules.Level;
        // A player below the level isn't marked as invited, so he gets the message at a later
        // login once he has reached it.
        if (calendar.EventId == 1 || !canPlay || record.InvitedTo == calendar.EventId) return;
        record.InvitedTo = calendar.EventId;
        // A copy, because the fields of a message's Extras change later, for example when it is
        // opened.
        messages.Send(person, Invitation, extras.Copy());
    }

    void AddEvent(Person person, LoginResponse welcome) => welcome.TreasureHunt = new()
    {
        EventId = calendar.EventId,
        RemainingTime = calendar.SecondsLeft,
        LevelLimit = calendar.Rules.Level,
        UserCount = lobby.Count(Room.TreasureHunt),
    };

    /// <summary>After the event nobody can enter any more, so a player who has lost his connection is taken to the map again.</summary>
    void BringBack(Person person, LoginResponse welcome)
    {
        if (person.Table is not null || person.Account.Hunt.Run is not { } run || !calendar.AwaitsPlayer(run)) return;
        // Has to be set before ShowMap runs, which sends the map to players who are inside.
        person.Room = Room.TreasureHunt;
        welcome.IsReconnected = 1;
    }

    void ShowMap(Person person)
    {
        // A player at a table isn't shown the map. For others, a chest that ran out while they
        // were away is removed and reported here.
        if (person.Table is null && HuntCalendar.IsInside(person)) Describe(person, person.Account.Hunt.Run?.LoseLateChest(loop.Now) ?? 0);
    }

    /// <summary>
    /// Built anew for each use, because a JSON node can have just one parent and this one becomes
    /// part of the login answer.
    /// </summary>
    static JsonObject DescribeEvents() => new()
    {
        ["treasure_hunt"] = new JsonObject
        {
            ["type"] = "treasure_hunt",
            ["description"] = new JsonArray([.. HuntRules.Lines.Select(line => (JsonNode)line)]),
        },
    };

    static TreasureHuntGameEndStateResponse.LifePackage[] PackagesFor(HuntRun? run) => run is { Lives: 0 } ? HuntRules.Packages : [];

    /// <summary>
    /// Without a next chest, ChestEnd holds a meaningless time in the past, so it isn't read.
    /// </summary>
    int ChestSeconds(HuntRun run) => run.NextChest == 0 ? 0 : loop.SecondsUntil(run.ChestEnd);
}
