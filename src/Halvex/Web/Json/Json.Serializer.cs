/*
 * Turns a value into JSON without recursion, so deep nesting doesn't use up the call stack.
 * Json.Serialize calls Write once and then Step until it returns false. Write finishes simple
 * values at once, but for a dictionary or list it only writes the opening bracket and puts the
 * enumerator on the stack. Each Step then writes one element or the closing bracket of the
 * innermost one.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Text;

namespace Quellin.Halvex.Web;

public static partial class Json
{
    /// <summary>Writes the beginning of a value at once and its elements step by step.</summary>
    internal sealed class Serializer(StringBuilder builder, bool makeHumanReadable)
    {
        readonly Stack<IEnumerator> open = new();
        /// <summary>
        /// Counts open dictionaries only, since lists get no line breaks.
        /// </summary>
        int depth;

        /// <summary>Writes the next element, or the end of a dictionary or list.</summary>
        /// <returns>False if everything is written.</returns>
        public bool Step()
        {
            if (!open.TryPeek(out var elements)) return false;
            var members = elements as IDictionaryEnumerator;
            if (elements.MoveNext())
            {
                // Right after an opening bracket no comma is needed. A text that ends in a bracket
                // can't be confused with one, because its last letter here is the quotation mark.
                if (builder[^1] is not ('{' or '[')) builder.Append(',');
                if (members != null) WriteKey(members.Key);
                Write(members == null ? elements.Current : members.Value);
                return true;
            }
            (open.Pop() as IDisposable)?.Dispose();
            // Lowered before the line break, so that the closing brace is indented less than the
            // members.
            if (members != null) depth--;
            if (members != null) WriteLineBreak();
            builder.Append(members == null ? ']' : '}');
            return true;
        }

        public void Write(object? value)
        {
            switch (value)
            {
                case null: builder.Append("null"); break;
                case string or char: WriteText($"{value}"); break;
                case bool truth: builder.Append(truth ? "true" : "false"); break;
                case float number: builder.Append(JsonWriter.Format(number)); break;
                case double number: builder.Append(JsonWriter.Format(number)); break;
                case sbyte or byte or short or ushort or int or uint or long or ulong or decimal:
                    builder.Append(CultureInfo.InvariantCulture, $"{value}");
                    break;
                // Strings and dictionaries are enumerable too, so their cases must come before the
                // one for lists.
                case IDictionary members: Open('{', members.GetEnumerator()); break;
                case IEnumerable elements: Open('[', elements.GetEnumerator()); break;
                // Enumerations and other types become text: TriState.True is written as "True".
                default: WriteText(Convert.ToString(value, CultureInfo.InvariantCulture) ?? ""); break;
            }
        }

        void Open(char sign, IEnumerator elements)
        {
            builder.Append(sign);
            open.Push(elements);
            if (sign == '{') depth++;
        }

        void WriteKey(object key)
        {
            WriteLineBreak();
            WriteText(Convert.ToString(key, CultureInfo.InvariantCulture) ?? "");
            builder.Append(makeHumanReadable ? " : " : ":");
        }

        void WriteText(string text)
        {
            builder.Append('"');
            foreach (char letter in text)
            {
                // The same index serves both strings: a line feed is at 4, where the second has n.
                if ("\"\\\b\f\n\r\t".IndexOf(letter) is >= 0 and var known) builder.Append('\\').Append("\"\\bfnrt"[known]);
                else if (letter is >= ' ' and <= '~') builder.Append(letter);
                else builder.Append(CultureInfo.InvariantCulture, $"\\u{(int)letter:x4}");
            }
            builder.Append('"');
        }

        void WriteLineBreak()
        {
            if (makeHumanReadable) builder.Append('\n').Append('\t', depth);
        }
    }
}
