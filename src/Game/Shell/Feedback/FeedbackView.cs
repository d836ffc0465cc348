/*
 * Lays out the feedback form in two columns, with the inputs on the left and the screenshot, the
 * notice and the Send button on the right. Each change of a text runs Check, which decides whether
 * Send can be pressed. The form stores and sends nothing itself: it raises events, and
 * FeedbackMediator fills and reads it through the properties.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Framework;
using Quellin.Look;
using SkiaSharp;

namespace Quellin.Game;

/// <summary>The feedback form. A screenshot of the previous screen is attached.</summary>
public sealed class FeedbackView : FramedPanel
{
    const float LeftShare = 0.58f, Gap = 28, SendHeight = 62;

    /// <summary>
    /// The chosen text itself is sent as the category, so rewording an entry also changes what the
    /// server receives.
    /// </summary>
    static readonly string[] Categories = ["Something isn't working", "Coins and purchases", "My account", "A suggestion", "Something else"];

    readonly DropDown category;
    readonly TextField email, message;
    readonly Button send;
    readonly Picture screenshot;
    readonly Node screenshotArea;
    readonly Label contents;
    readonly Label notice;

    public FeedbackView() : base("Feedback", 900, 572)
    {
        // In a body 800 wide, the left column gets 464 and the right one 800 - 464 - 28 = 308.
        float left = Body.Size.X * LeftShare, right = Body.Size.X - left - Gap;
        AddTitle("What is it about?", 14);
        category = Body.Add(new DropDown(Categories) { Size = new(left, 50) }, Place.TopLeft(0, 34).ByEdge);
        AddTitle("Your email address", 108);
        // The field is 62 narrower than the column to leave room for the info button. That
        // button's y of 153 is the middle of the field, 128 + 50 / 2.
        email = Body.Add(new TextField(width: left - 62, height: 50, changed: _ => Check()) { MaxLength = 100 }, Place.TopLeft(0, 128).ByEdge);
        var info = Body.Add(new Button(Icon.Info, Kind.Secondary), Place.TopLeft(left - 25, 153));
        info.Clicked += () => Tooltip.Show(info, "Your email address will be treated in\naccordance with our Privacy Policy.", seconds: 3);
        AddTitle("Your message", 202);
        // Fills the rest of the column. It stands on the bottom edge, so its top is at 222, which
        // is 20 below the title's y like the other fields.
        var area = new TextField(width: left, height: Body.Size.Y - 222, changed: _ => Check()) { MultiLine = true, MaxLength = 2000 };
        message = Body.Add(area, Place.BottomLeft(0, 0).ByEdge);

        screenshotArea = Body.Add(new Node { Size = new(right, Body.Size.Y) }, Place.TopRight(0, 0).ByEdge);
        screenshotArea.Add(new Label("This screenshot will be attached", Text.Label), Place.TopLeft(0, 14) with { Pivot = new(0, 0.5f) });
        screenshot = screenshotArea.Add(new Screenshot());
        const string words = "The game's version and its log are sent with it, without any passwords.";
        contents = screenshotArea.Add(new Label(words, Text.Small, Palette.Clay, width: right));
        send = Body.Add(new Button("Send", Kind.Go, () => SendClicked?.Invoke()) { Size = new(right, SendHeight) }, Place.BottomRight(0, 48).ByEdge);
        notice = Body.Add(new Label("", Text.Small, Palette.Clay, width: right), Place.BottomRight(0, 0).ByEdge);
        Check();
    }

    /// <summary>Raised when the panel has opened, and when it has closed.</summary>
    public event Action? Opened, Closed;

    public event Action? SendClicked;

    public string Category => category.Choices[category.Selected];
    public string Email { get => email.Text; set => email.Text = value; }
    public string Message { get => message.Text; set => message.Text = value; }

    /// <summary>The message below the button.</summary>
    public string Notice { set => notice.Text = value; }

    /// <summary>The screenshot that is attached; null if there is none.</summary>
    public SharedImage? ScreenshotImage
    {
        get => screenshot.Image;
        set
        {
            screenshot.Image = value;
            // Without an image the caption and the note about the log disappear too. Send and the
            // notice stay, because they belong to Body.
            screenshotArea.Active = value != null;
            if (value == null) return;
            float width = screenshotArea.Size.X;
            // Keeps the image's proportions: at a width of 308, an image of 1600 x 900 becomes
            // 173.25 high, and the note below it starts at 223.25.
            screenshot.Size = new(width, width * value.Image.Height / value.Image.Width);
            screenshot.Place = Place.TopLeft(0, 34).ByEdge;
            contents.Place = Place.TopLeft(0, 34 + screenshot.Size.Y + 16).ByEdge;
        }
    }

    protected override void OnEnable() => Opened?.Invoke();
    protected override void OnDisable() => Closed?.Invoke();

    /// <summary>
    /// The pivot makes y the middle of the title's height, not its top.
    /// </summary>
    void AddTitle(string title, float y) => Body.Add(new Label(title, Text.Label), Place.TopLeft(0, y) with { Pivot = new(0, 0.5f) });

    /// <summary>
    /// "abc" with "Hello" is enough, "ab" or "Help" is not. A field may report a change while the
    /// constructor still runs; as long as send is null, the right side isn't evaluated, so the
    /// missing fields do no harm.
    /// </summary>
    void Check() => send?.Usable = email.Text.Length > 2 && message.Text.Length > 4;

    sealed class Screenshot : Picture
    {
        const float Radius = 12;

        protected override void Draw(SKCanvas canvas)
        {
            var frame = new SKRect(0, 0, Size.X, Size.Y);
            Brush.Shadow(canvas, frame, Radius, 6);
            // The clip may only affect the picture. The shadow is drawn before it and the border
            // after Restore, because both reach beyond the frame.
            canvas.Save();
            Brush.Clip(canvas, frame, Radius);
            base.Draw(canvas);
            canvas.Restore();
            canvas.DrawRoundRect(frame, Radius, Radius, Brush.Line(Palette.Paper, 4));
        }
    }
}
