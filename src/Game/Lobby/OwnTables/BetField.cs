using System.Globalization;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>Selects a bet with a slider or a text field, which are kept in step.</summary>
sealed class BetField : Node
{
    readonly TextField field = new(width: 170, height: 48) { MaxLength = 30, Token = Token.Chip };
    readonly Slider slider = new();
    BetRange range;
    bool isFollowing; // true while the slider follows the text field, so that it doesn't change the bet itself
    bool isTyping;    // the player has changed the text, and hasn't pressed Enter or left the field yet

    public BetField(float width)
    {
        Size = new(width, 100);
        Add(new Label("Bet", Text.Label), Place.TopLeft(0, 24) with { Pivot = new(0, 0.5f) });
        Add(field, Place.TopRight(0, 0).ByEdge);
        slider.Size = new(width, 36);
        Add(slider, Place.Bottom(0).ByEdge);
        slider.Changed += share =>
        {
            if (!isFollowing) Choose(range.At(share));
        };
        field.Changed += text =>
        {
            field.Text = string.Concat(text.Where(letter => char.IsAsciiDigit(letter) || letter == ','));
            isTyping = true;
        };
        field.Selected += () => Write(Digits());
        field.Deselected += TakeText;
        field.Edited += _ => TakeText();
    }

    public event Action? Changed;

    public long Bet { get; private set; }

    /// <summary>The slider's position, from 0 to 1.</summary>
    public float SliderPosition => slider.Value;

    /// <summary>Shows the bet at the given position of the slider.</summary>
    public void Show(BetRange range, float sliderPosition)
    {
        Limit(range);
        slider.Value = range.IsEmpty ? 0 : sliderPosition;
        Choose(range.At(slider.Value));
    }

    /// <summary>Changes the range when the player's chips change. The bet is kept if he can still pay it, and so is what he is just typing.</summary>
    public void Limit(BetRange range)
    {
        this.range = range;
        field.Usable = slider.Usable = !range.IsEmpty;
        bool isAllowed = Bet == range.Near(Bet);
        if (isAllowed || isTyping && Bet <= range.Max) MoveSlider(Bet);
        else Take(Bet);
    }

    void TakeText() => Take(long.TryParse(Digits(), CultureInfo.InvariantCulture, out long amount) ? amount : range.Max);

    void Take(long amount)
    {
        MoveSlider(amount);
        Choose(range.Near(amount));
    }

    void MoveSlider(long amount)
    {
        isFollowing = true;
        slider.Value = range.ShareOf(amount);
        isFollowing = false;
    }

    void Choose(long bet)
    {
        Bet = bet;
        Write(TextUtil.GetFormattedChipString(bet, showMillions: false));
        Changed?.Invoke();
    }

    void Write(string amount)
    {
        field.Text = amount;
        isTyping = false;
    }

    string Digits() => string.Concat(field.Text.Where(char.IsAsciiDigit));
}
