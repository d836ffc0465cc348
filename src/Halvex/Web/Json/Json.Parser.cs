/*
 * Reads one JSON value in a single pass over the text. ReadValue looks at the first letter and
 * hands over to the method for an object, array, string, number or word; objects and arrays call
 * it again for their contents. They share place, the index of the next unread letter. After an
 * error in the structure place jumps to the end, so the enclosing objects and arrays find no
 * closing bracket and return null as well.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text;

namespace Quellin.Halvex.Web;

public static partial class Json
{
    sealed class Parser(string json)
    {
        const int MaxDepth = 256;
        const char End = '\0';

        int place, depth;

        /// <returns>Null for JSON's null and for invalid JSON.</returns>
        public object? ReadValue() => Next() switch
        {
            '{' => Deeper(ReadObject),
            '[' => Deeper(ReadArray),
            '"' => ReadString(),
            '-' or (>= '0' and <= '9') => ReadNumber(),
            '}' or ']' => Broken<object>(),
            _ => ReadWord() switch
            {
                "true" => true,
                "false" => false,
                _ => null
            }
        };

        // The depth is limited, because each level is a recursive call.
        T? Deeper<T>(Func<T?> read) where T : class
        {
            if (depth >= MaxDepth)
            {
                place = json.Length;
                return null;
            }
            depth++;
            place++;
            var value = read();
            depth--;
            return value;
        }

        Dictionary<string, object?>? ReadObject()
        {
            Dictionary<string, object?> members = [];
            while (true)
            {
                switch (Next())
                {
                    case ',': place++; continue;
                    case '}': place++; return members;
                    case '"': break;
                    default: return Broken<Dictionary<string, object?>>();
                }
                if (ReadString() is not { } key || Next() != ':') return Broken<Dictionary<string, object?>>();
                place++;
                // A repeated key overwrites the earlier value. If the value is broken, place is at
                // the end, so the next round returns null for this object too.
                members[key] = ReadValue();
            }
        }

        List<object?>? ReadArray()
        {
            List<object?> elements = [];
            while (true)
            {
                switch (Next())
                {
                    case ',': place++; continue;
                    case ']': place++; return elements;
                    case End or ':' or '}': return Broken<List<object?>>();
                }
                int start = place;
                elements.Add(ReadValue());
                // A null counts only if the word null was read. Broken contents or another word,
                // as in [abc], end the array.
                if (elements[^1] == null && json.AsSpan(start, place - start) is not "null") return Broken<List<object?>>();
            }
        }

        string? ReadString()
        {
            var text = new StringBuilder();
            for (place++; place < json.Length; place++)
            {
                if (json[place] == '"')
                {
                    place++;
                    return text.ToString();
                }
                if (json[place] == '\\') ReadEscape(text);
                else text.Append(json[place]);
            }
            place = json.Length; // after a backslash at the end it is beyond
            return null;
        }

        /// <summary>
        /// Entered on the backslash and left on the last letter of the escape, as the loop in
        /// ReadString takes the next step.
        /// </summary>
        void ReadEscape(StringBuilder text)
        {
            if (++place >= json.Length) return;
            if (json[place] is '"' or '\\' or '/') text.Append(json[place]);
            else if ("bfnrt".IndexOf(json[place]) is >= 0 and var known) text.Append("\b\f\n\r\t"[known]);
            else if (json[place] == 'u')
            {
                if (place + 4 >= json.Length) throw new FormatException("A letter's code is cut off.");
                // Four digits follow the u: 0041 gives A. A character beyond 16 bits comes as two
                // escapes, each adding one half.
                text.Append((char)ushort.Parse(json.AsSpan(place + 1, 4), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture));
                place += 4;
            }
        }

        object ReadNumber()
        {
            string word = ReadWord();
            // Without the cast both branches would become double. So 12 is a long, 12.0 and 1e3
            // are doubles, and an integer beyond 64 bits throws an OverflowException.
            return word.AsSpan().ContainsAny(".eE")
                ? (object)double.Parse(word, NumberStyles.Float, CultureInfo.InvariantCulture)
                : long.Parse(word, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
        }

        /// <summary>
        /// Stops before the next separator without consuming it, so at a separator the word is
        /// empty.
        /// </summary>
        string ReadWord()
        {
            int start = place;
            while (place < json.Length && !" \t\n\r{}[],:\"".Contains(json[place])) place++;
            return json[start..place];
        }

        /// <summary>
        /// Skips white space but leaves the letter itself unread; callers move place on.
        /// </summary>
        char Next()
        {
            while (place < json.Length && json[place] is ' ' or '\t' or '\n' or '\r') place++;
            return place < json.Length ? json[place] : End;
        }

        // An error also ends everything that contains this value.
        T? Broken<T>() where T : class
        {
            place = json.Length;
            return null;
        }
    }
}
