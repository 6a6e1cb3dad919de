import { expect, it } from "vitest";
import { scrubAddresses } from "./scrub_addresses.ts";

it.each([
  ["Blocked 'https://a.example/b?token=it's#c'.", "Blocked 'https://a.example/b'."],
  ["from https://a.example/#x to https://b.example?y", "from https://a.example/ to https://b.example"],
  ["https://mira:pass@word@a.example/@b", "https://a.example/@b"],
  ["/_ajax/search?query=wedding", "/_ajax/search"],
  ["GET '/login#access_token=eyJ/a.b&state=1'.", "GET '/login'."],
  ["/login#done&id_token=1#2", "/login"],
  ["mailto:a@b.example?body=hello", "mailto:a@b.example"],
  ['{"A?":"B","C":"pelko://sso?token=1","D":"/a#b?c"}', '{"A?":"B","C":"pelko://sso","D":"/a#b"}'],
  [JSON.stringify('{"a":"mailto:?body=hello","b":1}'), JSON.stringify('{"a":"mailto:","b":1}')],
  ["/Users/mira/C#,https://a.example/b#token", "/Users/mira/C#,https://a.example/b"],
  ["at start (file:///app/index.html?bootstrap=%7B:12:7)", "at start (file:///app/index.html:12:7)"],
  ["https://a.example/design/D1/abcdefghijklmnopqrstu-/edit", "https://a.example/design/D1/<REDACTED>/edit"],
])("%s becomes %s", (text, scrubbed) => {
  expect(scrubAddresses(text)).toBe(scrubbed);
});

it.each([
  "Is it read/write? Ask #support.",
  "Error: at Tab.#close (C:\\app\\index.js:1:2)",
  "ENOENT: no such file, open '/Users/mira/C# projects/#1/a.txt'",
  "ENOENT: no such file, open 'C:\\C#\\a.txt'",
  "Saved /Users/mira/C#/x=1/a#2.png",
])("leaves %s as it is", (text) => {
  expect(scrubAddresses(text)).toBe(text);
});
