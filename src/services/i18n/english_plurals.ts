/**
 * Makes an English pattern choose its singular as English does, under any locale. Left to that locale's rules,
 * Chinese would never take "one", and French would take it for zero too.
 */
export function withEnglishPlurals(pattern: string): string {
  return pattern.replaceAll(", plural, one {", ", plural, =1 {");
}
