/** The attributes of an X.500 name such as `CN=Pelko, O="Pelko, Inc."`. Of a repeated one, the last counts. */
export function parseDistinguishedName(subject: string): Map<string, string> {
  const text = subject.trim();
  const attributes = new Map<string, string>();
  let name: string | undefined;
  let token = "";
  let isQuoted = false;

  function endComponent() {
    if (name !== undefined) attributes.set(name, token);
    name = undefined;
    token = "";
  }

  for (let index = 0; index < text.length; index++) {
    const character = text.charAt(index);
    if (character === '"') {
      isQuoted = !isQuoted;
    } else if (isQuoted) {
      token += character;
    } else if (character === "\\") {
      const code = Number.parseInt(text.slice(index + 1, index + 3), 16);
      token += Number.isNaN(code) ? text.charAt(index + 1) : String.fromCharCode(code);
      index += Number.isNaN(code) ? 1 : 2;
    } else if (character === "=" && name === undefined) {
      name = token;
      token = "";
    } else if (",;+".includes(character)) {
      endComponent();
    } else if (character !== " " || !isPadding(token, text.slice(index), name === undefined)) {
      token += character;
    }
  }
  endComponent();
  return attributes;
}

/** Whether the spaces at the start of `rest` stand before or after a name or value, rather than inside it. */
function isPadding(token: string, rest: string, isInName: boolean): boolean {
  return token === "" || (isInName ? /^ +([,;=]|$)/ : /^ +([,;+]|$)/).test(rest);
}
