/*
 * Shows one table as a card with four seats around it, each either a "Sit" button or a player's
 * picture and name. SetData passes each seat its player and gathers what the card itself prints in
 * a Face. Card and name plates are redrawn separately, each only when its own values change, so a
 * frequent refresh costs little. A click on a free seat reports the table's id and the seat's
 * position.
 */
using System.Numerics;
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using Quellin.Protocol;
using SkiaSharp;
using Table = Quellin.Protocol.Table;

namespace Quellin.Game;

/// <summary>An open table: its bet, its players, and a button on each free seat.</summary>
sealed class TableListItem : Node
{
    // In playing order: bottom, left, top, right.
    static readonly Vector2[] Chairs = [new(217, 205), new(58, 121), new(217, 51), new(376, 121)];

    readonly Action<long, int> sit;
    readonly ProfilePictureHelper pictures;
    readonly Seat[] seats;
    Table? table;
    /// <summary>
    /// What the card shows now. As a record struct it is compared by value, so equal data doesn't
    /// cause a redraw.
    /// </summary>
    Face face;

    public TableListItem(ProfilePictureHelper pictures, Action<long, int> sit)
    {
        this.pictures = pictures;
        this.sit = sit;
        Size = new(Look.TableCards.Width, Look.TableCards.Height);
        // The table is read at the click, so a reused item reports the table it shows then. The
        // position is the index in Chairs, 0 for the bottom seat.
        seats = [.. Chairs.Select((place, position) => Add(new Seat(() => this.sit(table!.tableID, position)), Place.TopLeft(place.X, place.Y)))];
    }

    /// <param name="isTamble">True in the rooms that have both solo tables and others, where the solo ones are marked.</param>
    public void SetData(Table table, bool isTamble)
    {
        this.table = table;
        Subject = table.tableID;
        // A player's index in the list is his seat. A null entry, or an index past the end of the
        // list, gives a free seat.
        for (int i = 0; i < seats.Length; i++) seats[i].Show(table.players.ElementAtOrDefault(i), pictures);
        var now = new Face(table.betAmount, table.minGameEndLimit, table.maxGameEndLimit,
            table.MuteMode == MuteMode.Mute, table.fastPlayMode == FastPlayMode.Enabled, table.IsSolo && isTamble);
        if (Set(ref face, now)) Redraw();
    }

    protected override void Draw(SKCanvas canvas)
    {
        List<Icon> features = [];
        if (face.IsMuted) features.Add(Icon.Mute);
        if (face.IsFast) features.Add(Icon.Fast);
        if (face.IsSolo) features.Add(Icon.Person);
        // Without a lower limit only the upper one is shown: 0 and 500 give "500 pts", 200 and 500
        // give "200/500".
        string points = face.Least != 0 ? $"{face.Least}/{face.Most}" : $"{face.Most} pts";
        Look.TableCards.Draw(canvas, new(0, 0, Size.X, Size.Y), TextUtil.GetFormattedChipString(face.Bet), points, features, []);
    }

    // The list is refreshed every few seconds, so a table is redrawn only if one of these values has changed.
    readonly record struct Face(long Bet, int Least, int Most, bool IsMuted, bool IsFast, bool IsSolo);

    /// <summary>
    /// One place at the table. The button and the picture with its name plate exclude each other,
    /// and Show switches between them.
    /// </summary>
    sealed class Seat : Node
    {
        readonly Button free;
        readonly ProfilePicture picture = new(56);
        readonly Drawing plate;
        string name = "";

        public Seat(Action sit)
        {
            free = Add(new Button("Sit", Kind.Secondary, sit) { Size = new(80, 46) });
            Add(picture, Place.Center(0, 9));
            plate = Add(new Drawing(140, 22, DrawName), Place.Center(0, -23));
        }

        public void Show(User? user, ProfilePictureHelper pictures)
        {
            bool isTaken = user is not null;
            free.Active = !isTaken;
            picture.Active = isTaken;
            plate.Active = isTaken;
            // A freed seat keeps its last name, so the same player's return needs no new drawing
            // of the plate.
            if (!isTaken) return;
            pictures.RequestProfilePicture(user, picture);
            if (Set(ref name, user.ShortName())) plate.Redraw();
        }

        void DrawName(SKCanvas canvas, SKRect area)
        {
            // The plate fits the name with 10 to spare on each side, up to the full area. In an
            // area 140 wide, a name of 60 gets a plate of 80, and from 120 on the plate stays at
            // 140.
            float half = Math.Min(area.Width / 2, Text.Width(name, Text.Tag) / 2 + 10);
            var plate = new SKRect(area.MidX - half, 0, area.MidX + half, area.Bottom);
            Brush.Shade(canvas, plate, 11, Palette.Slate, Palette.Dusk);
            Text.Center(canvas, name, plate, Text.Tag, Palette.Paper);
        }
    }
}
