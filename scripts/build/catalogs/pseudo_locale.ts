const PLAIN = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ";
const ACCENTED = "åƀçðéƒĝĥîĵķļɱñöþǫŕšţûṽŵẋýžÅƁÇÐÉƑĜĤÎĴĶĻṀÑÖÞǪŔŠŢÛṼŴẊÝŽ";

/** Accents the letters that a reader sees, and leaves arguments, tags and entities working. */
export function toPseudoText(pattern: string): string {
  // Braces alternate between text and syntax: "text {0, plural, one {text}}".
  let depth = 0;
  return pattern.replace(/<\/?[a-z][^<>]*>|&#?\w+;|[{}A-Za-z]/g, (token) => {
    if (token === "{") depth++;
    if (token === "}") depth--;
    const isVisibleLetter = token.length === 1 && depth % 2 === 0;
    return (isVisibleLetter && ACCENTED[PLAIN.indexOf(token)]) || token;
  });
}
