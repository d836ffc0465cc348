using System;

namespace Quellin.Halvex.Web;

public sealed partial class JsonWriter
{
    /// <summary>
    /// Copies a JSON text without its whitespace, and throws if it is invalid. It may open objects and arrays that later calls close.
    /// </summary>
    sealed class Copy(JsonWriter target, string json)
    {
        static readonly string[] words = ["true", "false", "null"];

        char previous = ' ';
        int i;

        bool ValueEnded => previous is ']' or '}' or '"' or 'e' or 'l' || char.IsAsciiDigit(previous);

        public void Run()
        {
            for (i = 0; i < json.Length; i++) PassToken(json[i]);
            if (previous == ',') throw new ArgumentException($"Ending comma in serialized JSON string.  String: {json}");
        }

        void PassToken(char letter)
        {
            if (letter is '\t' or '\n' or '\r' or ' ') return;
            if (letter == '"') PassString();
            else if (letter == '-' || char.IsAsciiDigit(letter)) PassNumber();
            else if (letter is '[' or '{') Open(letter);
            else if (letter is ']' or '}') Close(letter);
            else if (letter == ',') PassComma();
            else if (letter == ':') PassColon();
            else PassWord(letter);
        }

        void PassString()
        {
            if (ValueEnded) Fail("Unexpected string start in serialized json string");
            for (Write('"'), i++; i < json.Length && json[i] != '"'; i++)
            {
                if (json[i] == '\\') PassEscape();
                else if (json[i] < ' ') Fail($"Unescaped control character {(int)json[i]} found in JSON string");
                else Write(json[i]);
            }
            if (i >= json.Length) throw new ArgumentException($"String unterminated in serialized JSON string.  String: {json}");
            Write('"');
        }

        void PassEscape()
        {
            char letter = i + 1 < json.Length ? json[i + 1] : '"';
            if (letter == 'u') CheckCode();
            else if (!"\"\\/bfnrt".Contains(letter)) Fail($"Unexpected escape sequence \\{letter} in JSON string");
            Write('\\');
            if (++i < json.Length) Write(letter);
        }

        void CheckCode()
        {
            const int digits = 4;
            for (int place = i + 2; place < i + 2 + digits; place++)
            {
                if (i + 2 + digits >= json.Length) Fail("Unexpected end of string where hex digit is expected in serialized JSON string");
                if (!char.IsAsciiHexDigit(json[place])) Fail($"Unexpected character {json[place]} where hex digit expected in serialized JSON string", place);
            }
        }

        void PassNumber()
        {
            if (ValueEnded) Fail($"Unexpected number start {json[i]} in serialized json string");
            bool hasPoint = false, hasExponent = false;
            for (Write(json[i++]); i < json.Length && !(json[i] is ',' or ']' or '}' or '\t' or '\n' or '\r' or ' '); i++)
            {
                char letter = json[i];
                if (letter is '+' or '-' && !(previous is 'e' or 'E'))
                    Fail($"Serialized json string has {letter} not at beginning or immediately after exponent");
                if (letter == '.' && (hasPoint || hasExponent)) Fail("Serialized json string has an unexpected decimal");
                if (letter is 'e' or 'E' && hasExponent) Fail("Serialized JSON string has a number with multiple exponents");
                if (!(letter is '+' or '-' or '.' or 'e' or 'E' || char.IsAsciiDigit(letter))) Fail($"Unexpected character {letter} in serialized JSON string");
                hasPoint |= letter == '.';
                hasExponent |= letter is 'e' or 'E';
                Write(letter);
            }
            i--;
        }

        void PassComma()
        {
            if (!ValueEnded) Fail("Unexpected comma in serialized JSON string");
            Write(',');
            target.WriteLineBreak();
        }

        void PassColon()
        {
            if (previous != '"' || target.groups.TryPeek(out var group) && group != GroupType.Object)
                Fail("Unexpected colon not after a string terminator for an object key");
            Write(':');
        }

        void Open(char sign)
        {
            if (ValueEnded) Fail($"Unexpected {(sign == '[' ? "array" : "object")} start in serialized JSON string");
            target.Open(sign, sign == '[' ? GroupType.Array : GroupType.Object);
            previous = sign;
        }

        void Close(char sign)
        {
            var group = sign == ']' ? GroupType.Array : GroupType.Object;
            if (previous is ':' or ',' || !target.groups.TryPop(out var open) || open != group)
                Fail($"Serialized JSON string will unexpectedly terminate {(sign == ']' ? "an array" : "an object")}");
            target.WriteLineBreak();
            Write(sign);
        }

        void PassWord(char letter)
        {
            if (!(letter is 't' or 'f' or 'n')) Fail($"Unexpected character '{letter}' in serialized JSON string");
            string? word = Array.Find(words, word => string.CompareOrdinal(json, i, word, 0, word.Length) == 0);
            if (word == null) Fail("Unexpected token in serialized JSON string");
            foreach (char next in word!) Write(next);
            i += word.Length - 1;
        }

        void Write(char letter) => target.Sink.Write(previous = letter);

        void Fail(string what, int? at = null) => throw new ArgumentException($"{what} at index {at ?? i}.  String: {json}");
    }
}
