/**
 * Holds lookup tables for the US keyboard: from a character to its Shift partner and back, and
 * from a physical key code to the character it types unshifted.
 */
const LETTERS = "abcdefghijklmnopqrstuvwxyz";
/**
 * This string and SHIFTED must line up, because pairUp matches by position: "1" and "!" are both
 * at index 1. Adding a character to one alone shifts the pairs after it.
 */
const UNSHIFTED = `\`1234567890-=[];',./\\${LETTERS}`;
const SHIFTED = `~!@#$%^&*()_+{}:"<>?|${LETTERS.toUpperCase()}`;

const pairUp = (from: string, to: string) =>
  new Map([...from].map((character, at) => [character, to.charAt(at)]));

/** The US keyboard layout, which shortcuts are written for. */
export const KeyMaps = {
  shiftedCharacters: pairUp(UNSHIFTED, SHIFTED),
  unshiftedCharacters: pairUp(SHIFTED, UNSHIFTED),
  printableCharacters: new Set(UNSHIFTED + SHIFTED),
  codeToCharacter: new Map([
    ...Object.entries({
      Backquote: "`",
      Minus: "-",
      Equal: "=",
      BracketLeft: "[",
      BracketRight: "]",
      Backslash: "\\",
      Semicolon: ";",
      Quote: "'",
      Comma: ",",
      Period: ".",
      Slash: "/",
      Space: " ",
    }),
    ...[..."0123456789"].map((digit) => [`Digit${digit}`, digit] as const),
    ...[...LETTERS].map((letter) => [`Key${letter.toUpperCase()}`, letter] as const),
  ]),
};
