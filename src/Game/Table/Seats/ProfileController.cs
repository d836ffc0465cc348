#pragma warning disable CA1822, CS0067, IDE0060 // its members are filled in next
using Quellin.Engine;
using Quellin.Protocol;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>Who sits at a seat, what he has, says and does, and how much time he has left for it.</summary>
public sealed class ProfileController : Node
{
    /// <summary>A tap opens and closes the wings.</summary>
    public bool canWingsSpread { get; set; }

    public void Show(SKColor color, ProfilePosition viewPosition, User user, bool shouldReset) { }
    public void Close() { }
    public void Reset() { }
    public void UpdateProfile(User user) { }
    public void UpdateProfileLevel() { }
    public void UpdateProfileChips(bool animate) { }
    public void SetAndUpdateProfileChips(long chips) { }
    public void IncreaseTurnWinsCount() { }
    public void ResetTurnWinsCounter() { }
    public void ActivateTurnWinsCounter(int count) { }
    public void DeactivateTurnWinsCounter() { }
    public void StartCountdownAnimation(int seconds) { }
    public void StopCountdownAnimation() { }
    public void ActivateBidIndicator(int amount, RankRule rankRule) { }
    public void DeactivateBidIndicator() { }
    public void ShowBidTooltip(int amount, RankRule rankRule, int isConfirmed) { }
    public void ShowTrumpTooltip(int trump) { }
    public void ShowTextTooltip(string text) { }
    public void HideBidTooltip() { }
    public void StopGlowTween() { }
    public void SetWingsAnimation(bool open) { }
}
