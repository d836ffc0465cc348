/*
 * Shows one player at his seat and keeps the parts of the seat in step. Show places the parts for
 * a view seat, clears them if asked, and passes the User to UpdateProfile, which keeps it for
 * later updates of level and chips. A countdown drives the ring and the light together, while the
 * bubble's texts go through the shared action queue. A press on the plate toggles the wings. For
 * the move round the table, ActivateDummy hides this node in favour of a copy until
 * DeactivateDummy brings it back.
 */
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The player at a seat: picture, name, chips, speech bubble and remaining time.</summary>
public sealed partial class ProfileController : Node
{
    const float WingsStayOpen = 10, PulseSeconds = 1.5f; // seconds

    readonly ProfilePictureHelper profilePictureHelper;
    readonly UserProfileRequestSignal userProfileRequestSignal;
    readonly ActionQueueManager actionQueueManager;
    readonly GameModel gameModel;
    readonly IKeltraLogger logger;
    readonly SeatRing countDownTimer;
    readonly BidIndicator bidIndicator = new();
    readonly SeatLight light;
    readonly SeatPlate plate;
    readonly SeatPicture picture;
    readonly SeatBubble tooltip = new();
    SeatPicture? dummyProfile;
    ProfilePosition viewPosition;
    User? user;

    public ProfileController(ProfilePictureHelper profilePictureHelper, UserProfileRequestSignal userProfileRequestSignal,
        ActionQueueManager actionQueueManager, GameModel gameModel, IKeltraLogger logger, SeatRing countDownTimer)
    {
        this.profilePictureHelper = profilePictureHelper;
        this.userProfileRequestSignal = userProfileRequestSignal;
        this.actionQueueManager = actionQueueManager;
        this.gameModel = gameModel;
        this.logger = logger;
        this.countDownTimer = countDownTimer;
        picture = new(countDownTimer);
        Add(bidIndicator);
        // The colour is asked for at each drawing, so a running pulse changes from the team's
        // colour to the ring's as soon as the ring is active.
        light = Add(new SeatLight { Color = () => countDownTimer.Active ? countDownTimer.Color : picture.Color });
        plate = Add(new SeatPlate(OnPointerClick) { Touchable = false });
        Add(picture);
        Add(Slot);
        Slot.Add(plate.Chips.DifferenceLayer);
        Add(tooltip);
    }

    /// <summary>Whether a press opens and closes the wings, which show more about the player.</summary>
    public bool canWingsSpread
    {
        get;
        set => plate.Touchable = field = value;
    }

    public bool IsNarrow
    {
        get;
        set
        {
            field = value;
            tooltip.PutAt(viewPosition, value);
        }
    }

    /// <summary>For features: nodes beside the picture.</summary>
    public Node Slot { get; } = new();

    public string UserName => plate.UserName;
    public string Chips => plate.Chips.Text;
    public int TurnWins => picture.TurnWins;

    /// <summary>The text in the player's speech bubble; empty if none is shown.</summary>
    public string Said => tooltip.Active ? tooltip.Text : "";

    /// <param name="shouldReset">False if the same seat only gets another player.</param>
    public void Show(SKColor color, ProfilePosition viewPosition, User user, bool shouldReset)
    {
        this.viewPosition = viewPosition;
        plate.PutAt(viewPosition);
        tooltip.PutAt(viewPosition, IsNarrow);
        // Must run before UpdateProfile: it blanks the picture, the name and the chips, and would
        // wipe out those of the new player.
        if (shouldReset) Reset();
        Active = true;
        picture.SetColoredImages(color);
        UpdateProfile(user);
    }

    public void Close() => Active = false;

    /// <summary>Clears the seat. Its player stays known until another one is shown.</summary>
    public void Reset()
    {
        picture.Face.Show(Avatar.Blank);
        StopCountdownAnimation();
        ResetTooltip();
        // Needed besides the countdown's stop, which returns early when no time is running and
        // would leave a glow from GetGlowTween pulsing.
        StopGlowTween();
        bidIndicator.Reset();
        ResetTurnWinsCounter();
        plate.Reset();
    }

    public void UpdateProfile(User user)
    {
        this.user = user;
        profilePictureHelper.RequestProfilePicture(user, picture.Face);
        plate.Show(user);
        UpdateProfileLevel();
        // Without animation, because the difference from another player's chips is no gain or
        // loss.
        UpdateProfileChips(animate: false);
    }

    public void UpdateProfileLevel()
    {
        if (user is not null) plate.ShowLevel(user.level);
    }

    /// <summary>
    /// Reads the amount from the stored User, so that object must hold the new chips before the
    /// call. Does nothing until a first player is shown.
    /// </summary>
    public void UpdateProfileChips(bool animate)
    {
        if (user is null) return;
        if (animate) plate.Chips.ChangeTo(user.chips);
        else plate.Chips.Set(user.chips);
    }

    public void IncreaseTurnWinsCount() => picture.SetTurnWins(picture.TurnWins + 1);
    public void ResetTurnWinsCounter() => picture.SetTurnWins(0);

    public void ActivateTurnWinsCounter(int count)
    {
        picture.SetTurnWins(count);
        picture.ShowsTurnWins = true;
        dummyProfile?.SetTurnWins(count);
    }

    /// <summary>Hides the counter, which continues to count.</summary>
    public void DeactivateTurnWinsCounter() => picture.ShowsTurnWins = false;

    public void ActivateBidIndicator(int amount, RankRule rankRule)
    {
        if (rankRule == RankRule.NOT_SELECTED) logger.E("Bid indicator can not be displayed if rankrule is not set anything!");
        else bidIndicator.Open(amount, rankRule, viewPosition);
    }

    public void DeactivateBidIndicator() => bidIndicator.Close();

    /// <summary>Only the player's own last seconds are audible.</summary>
    public void StartCountdownAnimation(int seconds)
    {
        countDownTimer.Active = true;
        countDownTimer.StartCountDown(seconds, null, playLastSecondsSound: viewPosition == ProfilePosition.BOTTOM);
        GetGlowTween(loops: -1, PulseSeconds);
    }

    public void StopCountdownAnimation()
    {
        // Without a running countdown the light is left alone, so a glow started for a team goes
        // on.
        if (!countDownTimer.Active) return;
        countDownTimer.StopCountDown();
        countDownTimer.Active = false;
        StopGlowTween();
    }

    /// <summary>
    /// A new glow replaces the running one. With 4 loops and a duration of 1.5 it fades in and out
    /// twice, 0.75 seconds each way, 3 seconds in all.
    /// </summary>
    public Motion GetGlowTween(int loops, float duration) => light.Breathe(loops, duration);
    public void StopGlowTween() => light.Stop();

    /// <summary>Raised with true when the wings open and need more room, and with false when they close.</summary>
    public event Action<bool>? WingsMoved;

    public void SetWingsAnimation(bool open)
    {
        // Limits WingsMoved to real changes. The delayed closing also ends here if a second press
        // has closed the wings before.
        if (plate.IsOpen == open) return;
        plate.Open(open);
        WingsMoved?.Invoke(open);
    }

    /// <summary>Replaces the picture with a copy that can be moved away.</summary>
    /// <param name="turnWins">The number of tricks on it.</param>
    public SeatPicture ActivateDummy(int turnWins)
    {
        // The caller adds the copy to the scene and has DeactivateDummy called at the end of the
        // move; until then this seat is invisible and takes no touches.
        Alpha = 0;
        Touchable = false;
        dummyProfile = new();
        dummyProfile.SetTurnWins(turnWins);
        dummyProfile.SetColoredImages(picture.Color);
        profilePictureHelper.RequestProfilePicture(user, dummyProfile.Face);
        return dummyProfile;
    }

    public void DeactivateDummy()
    {
        dummyProfile?.Destroy();
        dummyProfile = null;
        Alpha = 1;
        Touchable = true;
    }

    void OnPointerClick()
    {
        // Checked before the toggle: the first press only opens the wings, a second one while they
        // are open asks for the profile and closes them. Computer players cause no request.
        if (plate.IsOpen && user is { isBot: false }) userProfileRequestSignal.Dispatch(user.longUID);
        SetWingsAnimation(!plate.IsOpen);
        if (plate.IsOpen) After(WingsStayOpen, () => SetWingsAnimation(false));
    }
}
