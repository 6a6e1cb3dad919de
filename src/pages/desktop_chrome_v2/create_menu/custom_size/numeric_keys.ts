type KeyPress = Pick<KeyboardEvent, "key" | "ctrlKey" | "altKey" | "metaKey">;

/** Whether a key may reach a field for a length. A number input would also take signs and exponents. */
export function isNumericKeyAllowed({ key, ctrlKey, altKey, metaKey }: KeyPress, value: string): boolean {
  if (!key || ctrlKey || altKey || metaKey) return !["e", "E", "-", "+"].includes(key);
  if (key === ".") return !value.includes(".");
  const isNamedKey = key.length > 1;
  return isNamedKey || /\d/.test(key);
}
