/*
 * Shows eight phrase buttons in two columns and keeps their texts in Preferences, one key for each
 * position. At first use the defaults are saved, then read back just like edited phrases. Each
 * cell swaps its button for a text field during an edit, and passes clicks, changes and the edit
 * mode up to this node, which raises its events for ChatView.
 */
using Quellin.Controls;
using Quellin.Engine;
using Quellin.Look;

namespace Quellin.Game;

/// <summary>
/// Phrases that are sent with one click. A long press edits a phrase; the changes are shared by all players of this computer.
/// </summary>
public sealed class ChatPreScroller : Node
{
    /// <summary>
    /// These keys find the phrases already saved; with other keys the players would get the
    /// defaults again.
    /// </summary>
    const string ButtonTextsSavedPrefKey = "buttonTextsSavedPrefKey", ButtonTextIndexPrefKeyPrefix = "buttonTextIndexPrefKeyPrefix";
    const float Wide = 192, Tall = 44, Gap = 8;

    static readonly string[] Defaults = ["Good Luck", "Hello", "Haha", "Good Job", "Nice Hand", "Thank You!", "Nice Nil", "Faster Please"];

    readonly Preferences preferences;

    public ChatPreScroller(Preferences preferences)
    {
        this.preferences = preferences;
        // Four rows of two, 392 by 200. The 4 has to match the number of Defaults.
        Size = new(2 * Wide + Gap, 4 * (Tall + Gap) - Gap);
        bool areSaved = preferences.Get(ButtonTextsSavedPrefKey, 0) == 1;
        for (int i = 0; i < Defaults.Length; i++)
        {
            // The lambda below runs after the loop. With i itself, each cell would save under
            // index 8.
            int index = i;
            if (!areSaved) Save(i, Defaults[i]);
            string phrase = preferences.Get(KeyOf(i), "");
            var cell = new ChatPreCell(phrase, said => Said?.Invoke(said), changed => Save(index, changed)) { Size = new(Wide, Tall) };
            cell.EditModeChanged += isEditing => EditModeChanged?.Invoke(isEditing);
            // Phrase 5 is in column 1 and row 2, at 200, 104.
            Add(cell, Place.TopLeft(i % 2 * (Wide + Gap), i / 2 * (Tall + Gap)).ByEdge);
        }
        // Set only after the loop, when each default has been stored.
        preferences.Set(ButtonTextsSavedPrefKey, 1);
    }

    public event Action<string>? Said;
    public event Action<bool>? EditModeChanged;

    static string KeyOf(int index) => $"{ButtonTextIndexPrefKeyPrefix}{index}";

    void Save(int index, string phrase) => preferences.Set(KeyOf(index), phrase);

    sealed class ChatPreCell : Node
    {
        readonly Button button;
        readonly TextField input = new() { MaxLength = ChatView.LongestMessage, Active = false };
        readonly Action<string> save;

        public ChatPreCell(string phrase, Action<string> say, Action<string> save)
        {
            this.save = save;
            button = Add(new Button(phrase, Kind.Ghost) { Hint = "Press and hold to change it" }, Place.All());
            // Reads the text at the time of the click, so an edited phrase is sent in its new
            // form.
            button.Clicked += () => say(button.Text);
            button.Held += Edit;
            Add(input, Place.All());
            input.Edited += Save;
        }

        public event Action<bool>? EditModeChanged;

        void Edit()
        {
            input.Text = button.Text;
            input.Active = true;
            button.Active = false;
            Stage!.Focus = input;
            EditModeChanged?.Invoke(true);
        }

        void Save(string phrase)
        {
            // An empty phrase is saved as well; ChatView ignores a click on it.
            button.Text = Framework.Utils.StripEmojis(phrase).Trim();
            button.Active = true;
            input.Active = false;
            save(button.Text);
            EditModeChanged?.Invoke(false);
        }
    }
}
