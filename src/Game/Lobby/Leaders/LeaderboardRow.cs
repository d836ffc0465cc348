/*
 * Draws one leaderboard entry and opens the player's profile on a click. Rows are recycled, so
 * Show replaces the data of the previous player, starts the picture request and redraws; Draw then
 * paints from the stored fields, while the name, level and picture are child nodes.
 */
using System.Globalization;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>One row of a leaderboard. A click opens the player's profile.</summary>
sealed class LeaderboardRow : Control
{
    const float Inset = 8;
    const int LongestName = 12;

    readonly ProfilePictureHelper pictures;
    readonly Action<long> openProfile;
    readonly ProfilePicture picture = new(76);
    readonly Label name = new("", Text.Heading), level = new("", Text.Small, Palette.Clay);
    long uid;
    /// <summary>
    /// The index chooses the look of the row, the rank chooses the medal.
    /// </summary>
    int index, rank;
    string chips = "";
    bool isOwn;

    public LeaderboardRow(ProfilePictureHelper pictures, Action<long> openProfile)
    {
        this.pictures = pictures;
        this.openProfile = openProfile;
        Add(picture, Place.Left(Inset + 122));
        Add(name, Place.Left(Inset + 176, 14).ByEdge);
        Add(level, Place.Left(Inset + 176, -14).ByEdge);
    }

    /// <summary>
    /// Rows without a profile can't be used, but should look no fainter than the others.
    /// </summary>
    protected override float AlphaWhenOff => 1;

    public void Show(LeaderboardPlayer player, int index, ELeaderboardType type, bool isOwn)
    {
        this.index = index;
        Subject = player.uid;
        this.isOwn = isOwn;
        rank = player.rank;
        // The winners of the day are listed with what they won that day, the richest players with
        // all their chips.
        chips = TextUtil.GetFormattedChipString(type == ELeaderboardType.DailyWinners ? player.daily_win : player.chips, showMillions: false);
        name.Text = TextUtil.Truncate(TextUtil.GetShortName($"{player.first_name} {player.last_name}"), LongestName);
        level.Text = $"Level: {player.level}";
        level.Color = isOwn ? Palette.Cocoa : Palette.Clay;
        // An id that is empty or not a number fails to parse and leaves uid at 0; the row is then
        // unusable, so Click doesn't pass that 0 on.
        Usable = long.TryParse(player.uid, CultureInfo.InvariantCulture, out uid) && !Utils.IsFakeUser(uid); // computer players have no profile
        // The request always gets a non-empty id: "?" takes the place of a missing one.
        pictures.RequestProfilePicture(string.IsNullOrEmpty(player.uid) ? "?" : player.uid, player.platform_uid, player.platform, picture);
        Redraw();
    }

    protected override void Click() => openProfile(uid);

    protected override void Draw(SKCanvas canvas)
    {
        // The background, highlight, medal and chips all use this inset rectangle, so they move
        // together.
        var row = new SKRect(Inset, 0, Area.Right, Area.Bottom);
        Rows.Draw(canvas, row, index, isOwn);
        if (State is Press.Hover or Press.Pressed) canvas.DrawRoundRect(row, 10, 10, Brush.Fill(Palette.Glow.Fade(0.5f)));
        Medals.Draw(canvas, row.Left + 42, row.MidY, 25, rank);
        Amounts.Draw(canvas, Token.Chip, chips, row.Right - 26, row.MidY, Text.Heading, Palette.Ink, Align.Right);
    }
}
