using System;
using System.Collections;
using System.Globalization;
using System.Text;

namespace Quellin.Halvex.Web;

public static partial class Json
{
    sealed class Serializer(StringBuilder builder, bool makeHumanReadable)
    {
        int depth;

        public void Write(object? value)
        {
            switch (value)
            {
                case null: builder.Append("null"); break;
                case string or char: WriteText($"{value}"); break;
                case bool truth: builder.Append(truth ? "true" : "false"); break;
                case float number: builder.Append(JsonWriter.Format(number)); break;
                case double number: builder.Append(JsonWriter.Format(number)); break;
                case sbyte or byte or short or ushort or int or uint or long or ulong or decimal: builder.Append(CultureInfo.InvariantCulture, $"{value}"); break;
                case IDictionary members: WriteObject(members); break;
                case IEnumerable elements: WriteArray(elements); break;
                default: WriteText(Convert.ToString(value, CultureInfo.InvariantCulture) ?? ""); break;
            }
        }

        void WriteObject(IDictionary members)
        {
            builder.Append('{');
            depth++;
            string before = "";
            foreach (DictionaryEntry member in members)
            {
                builder.Append(before);
                WriteLineBreak();
                WriteText(Convert.ToString(member.Key, CultureInfo.InvariantCulture) ?? "");
                builder.Append(makeHumanReadable ? " : " : ":");
                Write(member.Value);
                before = ",";
            }
            depth--;
            WriteLineBreak();
            builder.Append('}');
        }

        void WriteArray(IEnumerable elements)
        {
            builder.Append('[');
            string before = "";
            foreach (var element in elements)
            {
                builder.Append(before);
                Write(element);
                before = ",";
            }
            builder.Append(']');
        }

        void WriteText(string text)
        {
            builder.Append('"');
            foreach (char letter in text)
            {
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
