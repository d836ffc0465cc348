using Quellin.Engine;
using Quellin.Framework;
using Quellin.Protocol;

namespace Quellin.Game;

/// <summary>Whether the map shows the result of a game. Its steps can't be pressed meanwhile.</summary>
public enum EEventState { Idle, Animate }

/// <summary>The timed event and the player's way through it.</summary>
public sealed partial class TreasureHuntModel(TimeProvider clock, Preferences preferences)
{
    public const int StartLives = 3;

    const string TreasureHuntUserIdKey = "TreasureHuntUserIdKey_{0}", TreasureHuntUniqueIdKey = "TreasureHuntUniqueIdKey_{0}";
    const string IntroKey = "treasure_hunt_anim_{0}", RulesKey = "treasure_hunt_info_{0}", PrizeKey = "treasure_hunt_prize_{0}";
    const int MostSteps = 30;

    DateTimeOffset openTill, nextChestEnd;
    int expiredWhileOffline;

    public int EventId { get; set; }
    public int TotalSteps { get; private set; }

    /// <summary>What a run costs.</summary>
    public long EntranceFee { get; private set; }

    /// <summary>The grand prize.</summary>
    public Reward BigReward { get; private set; } = Reward.Nothing;

    /// <summary>The steps with a chest beside them.</summary>
    public IReadOnlyList<int> ChestSteps { get; private set; } = [];

    public UserData User { get; } = new();

    /// <summary>A run has begun and isn't over.</summary>
    public bool HasStarted { get; set; }

    /// <summary>The step of a chest whose time has run out, until the map has shown it; 0 for none.</summary>
    public int ChestExpired { get; set; }

    public IReadOnlyList<string> Rules { get; private set; } = [];

    /// <summary>The lowest level that may come to the event.</summary>
    public int LevelLimit { get; private set; }

    public bool IsEnabled { get; private set; }

    /// <summary>The step of the chest that can be won next; 0 for none.</summary>
    public int NextChestStep { get; set; }

    /// <summary>The event is over. Only runs that have begun may continue.</summary>
    public bool IsLastCall { get; set; }

    /// <summary>The event is played at solo tables.</summary>
    public bool IsSolo { get; set; }

    /// <summary>The kind of game that is played, whether at solo tables or not.</summary>
    public GameType GameType { get; set; }

    /// <summary>Where the walker stood before the last game.</summary>
    public int PreviousStep { get; set; }

    /// <summary>The same for all reports of one run.</summary>
    public string UniqueSessionId { get; private set; } = "";

    public string UserId { get; private set; } = "";
    public EEventState EventState { get; set; }

    /// <summary>The result of a game that the map has still to show.</summary>
    public TreasureHuntGameEndStateResponse? EndState { get; set; }

    /// <summary>What that game has brought. It is in the player's balance already, but he first sees it on the map.</summary>
    public Reward Uncollected => ConvertPrize(EndState?.Prize) ?? Reward.Nothing;

    /// <summary>Seconds until the end of the event; negative after it.</summary>
    public long TotalTime
    {
        get => SecondsUntil(openTill);
        set => openTill = clock.GetUtcNow().AddSeconds(value);
    }

    /// <summary>Seconds until the next chest is lost.</summary>
    public long NextChestTime
    {
        get => SecondsUntil(nextChestEnd);
        set => nextChestEnd = clock.GetUtcNow().AddSeconds(value);
    }

    /// <summary>Takes over the data of the socket's login.</summary>
    public void Load(EventData? data)
    {
        EventId = data?.EventId ?? 0;
        TotalTime = Math.Clamp(data?.RemainingTime ?? 0, 0, int.MaxValue);
        LevelLimit = data?.LevelLimit ?? 0;
        IsEnabled = data?.RemainingTime > 0;
    }

    /// <summary>The event has changed while the player is signed in.</summary>
    public void Update(TreasureHuntEventUpdateResponse update)
    {
        TotalTime = Math.Max(0, update.RemainingSeconds);
        IsLastCall = update.IsLastCall;
        IsEnabled = update.RemainingSeconds > 0;
        if (update.EventId < 0 || update.EventId == EventId) return;
        EventId = update.EventId;
        LevelLimit = 0; // until the next login only the server knows the new one
    }

    /// <summary>Takes over the rules, which come with the login and whenever the event changes. Without any, the old ones stay.</summary>
    public void Load(HttpGetEventData? data)
    {
        var lines = data?.TreasureHunt?.Description?.OfType<string>().ToList() ?? [];
        if (lines.Count > 0) Rules = lines;
    }

    /// <returns>False if the response is invalid.</returns>
    public bool FromResponse(JoinTreasureHuntResponse response, string joinedUserId)
    {
        if (response is not { Rule: { TotalSteps: > 0 and <= MostSteps } rule, UserState: { } state }) return false;
        EventState = EEventState.Idle;
        EndState = null;
        IsLastCall = TotalTime <= 0;
        expiredWhileOffline = 0;
        TotalSteps = rule.TotalSteps;
        EntranceFee = rule.BetAmount;
        ChestSteps = [.. (rule.ChestSteps ?? []).Where(step => step > 0 && step <= TotalSteps).Distinct()];
        BigReward = ConvertPrize(rule.BigPrize) ?? Reward.Nothing;
        NextChestStep = ChestSteps.Contains(state.NextChestStep) ? state.NextChestStep : 0;
        User.CurrentStep = Math.Clamp(state.CurrentStep, 0, TotalSteps);
        User.RemainingLife = User.CurrentStep == 0 ? StartLives : Math.Clamp(state.Lives, 0, StartLives);
        NextChestTime = state.RemainingChestTime;
        User.CollectedChests = [.. state.CollectedChests ?? []];
        User.LifePackages = state.LifePackages ?? [];
        ChestExpired = state.ExpiredChestStep;
        PreviousStep = 0;
        HasStarted = User.CurrentStep > 0;
        UserId = preferences.Get(Key(TreasureHuntUserIdKey, joinedUserId), "");
        UniqueSessionId = preferences.Get(Key(TreasureHuntUniqueIdKey, joinedUserId), "");
        if (UserId == "") GenerateUniqueId(joinedUserId);
        return true;
    }

    public void GenerateUniqueId(string enteredUid)
    {
        if (enteredUid != UserId)
        {
            UserId = enteredUid;
            preferences.Set(Key(TreasureHuntUserIdKey, enteredUid), enteredUid);
        }
        UniqueSessionId = Guid.NewGuid().ToString();
        preferences.Set(Key(TreasureHuntUniqueIdKey, UserId), UniqueSessionId);
    }

    /// <summary>
    /// Applies the result when the map begins to show it. The chest's time isn't set again: it has been running since the result came.
    /// </summary>
    public void ProcessEndState()
    {
        if (EndState is not { } result) return;
        EndState = null;
        User.CurrentStep = Math.Clamp(result.NextStep, 0, TotalSteps);
        User.RemainingLife = Math.Clamp(result.Lives, 0, StartLives);
        User.LifePackages = result.LifePackages ?? [];
        if (User.CurrentStep > 0) return;
        User.CollectedChests = [];
        User.LifePackages = [];
        HasStarted = false;
        IsLastCall = TotalTime <= 0;
    }

    public bool IsChestCollected(int step) => User.CollectedChests.Contains(step);
    public bool HasMiniChests() => ChestSteps.Count > 0;

    /// <summary>True if the player has no life left and can buy some.</summary>
    public bool CheckRefillLives() => User.LifePackages.Count > 0;

    public void SetExpiredWhileOffline(int lastStep) => expiredWhileOffline = lastStep;

    /// <summary>The step of a run that has ended while the player was away, but only once; else 0.</summary>
    public int GetExpiredWhileOffline()
    {
        int step = Math.Max(0, expiredWhileOffline);
        expiredWhileOffline = 0;
        return step;
    }

    /// <summary>Before a new run, and when the player leaves the map.</summary>
    public void Reset()
    {
        PreviousStep = User.CurrentStep;
        User.CollectedChests = [];
        User.RemainingLife = StartLives;
    }

    /// <summary>The lobby hasn't shown yet that this event has begun.</summary>
    public bool ShouldShowEventAnimation(string? userId) => preferences.GetLong(Key(IntroKey, userId), -1) != EventId;

    public void EventAnimationShown(string? userId) => preferences.SetLong(Key(IntroKey, userId), EventId);

    /// <summary>True once for each event and player.</summary>
    public bool TakeFirstVisit(string? userId)
    {
        string key = Key(RulesKey, userId);
        if (preferences.GetLong(key, -1) == EventId) return false;
        preferences.SetLong(key, EventId);
        return true;
    }

    /// <summary>Remembers, also over a restart, whether the map has a prize that the player hasn't collected.</summary>
    public void SetPrizeOpen(string? userId, bool isOpen) => preferences.SetLong(Key(PrizeKey, userId), isOpen ? 1 : 0);

    /// <summary>True once if the player has left the map without collecting his prize.</summary>
    public bool TakeOpenPrize(string? userId)
    {
        bool isOpen = preferences.GetLong(Key(PrizeKey, userId), 0) == 1;
        if (isOpen) SetPrizeOpen(userId, false);
        return isOpen;
    }

    static string Key(string template, string? userId) => template.Replace("{0}", userId, StringComparison.Ordinal);

    long SecondsUntil(DateTimeOffset end) => end.ToUnixTimeSeconds() - clock.GetUtcNow().ToUnixTimeSeconds();

    public sealed class UserData
    {
        /// <summary>The step that the player plays, or plays next; 0 if there is no run.</summary>
        public int CurrentStep { get; set; }

        public int RemainingLife { get; set; } = StartLives;
        public List<int> CollectedChests { get; set; } = [];

        /// <summary>The lives that a player without any can buy.</summary>
        public IReadOnlyList<TreasureHuntGameEndStateResponse.LifePackage> LifePackages { get; set; } = [];
    }
}
