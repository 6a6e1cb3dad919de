/*
 * Gathers English messages by parsing source text, without running it. Chunks lead to modules and
 * these to TypeScript files; the declarations read from each file are then merged into one table,
 * sorted by id. What cannot be read literally, or contradicts another declaration, throws and so
 * stops the build.
 */
import { readFileSync } from "node:fs";
import { type Chunk, type Compilation, ConcatenatedModule, type Module, NormalModule } from "@rspack/core";
import { type CallExpression, type Expression, parseSync } from "@swc/core";
import { isObject } from "#base/guards.ts";
import { type Message, type MessageDeclaration, resolveMessage } from "#services/i18n/message_id.ts";
import type { MessageTable } from "#services/i18n/registry.ts";

const DECLARING_FUNCTION = "defineMessages";

/** The English source of a bundle: every message that a module of its chunks, or one of `moreFiles`, declares. */
export function collectMessages(
  compilation: Compilation,
  chunks: Iterable<Chunk>,
  moreFiles: readonly string[] = [],
): MessageTable {
  const modules = [...chunks].flatMap((chunk) => compilation.chunkGraph.getChunkModules(chunk));
  // A module can belong to several chunks; the set has its file read once.
  const files = new Set(modules.flatMap(sourceFilesOf).filter((file) => /\.tsx?$/.test(file)));
  return toTable(
    [...files, ...moreFiles].flatMap((file) => extractMessages(readFileSync(file, "utf8"), file)),
  );
}

/**
 * Concatenated modules are opened recursively, since the files belong to the modules inside them.
 * Kinds other than these two contribute no file.
 */
function sourceFilesOf(module: Module): string[] {
  if (module instanceof ConcatenatedModule) return module.modules.flatMap(sourceFilesOf);
  return module instanceof NormalModule ? [module.resource] : [];
}

export function toTable(messages: readonly Message[]): MessageTable {
  const table: MessageTable = {};
  // Catalog file names are hashes of their content, so the order of ids must not depend on the
  // order of modules.
  for (const { id, text } of messages.toSorted((a, b) => (a.id < b.id ? -1 : 1))) {
    // Six base64 characters hold 36 bits. The last may only be one whose low four bits are zero,
    // which leaves 32.
    if (!/^[A-Za-z0-9+/]{5}[AQgw]$/.test(id)) throw new Error(`"${id}" is no message id ("${text}")`);
    // The first text stays, even an empty one, and a repeated declaration passes if its text is
    // the same.
    table[id] ??= text;
    if (table[id] !== text) throw new Error(`Message ${id} has two texts: "${table[id]}" and "${text}"`);
  }
  return table;
}

/** Reads the `defineMessages` calls of a module without running it. */
export function extractMessages(source: string, file: string): Message[] {
  // Spares most files the parser. The name must stand directly before its parenthesis to be found.
  if (!source.includes(`${DECLARING_FUNCTION}(`)) return [];
  const refuse = (): never => {
    throw new Error(`${file}: ${DECLARING_FUNCTION} takes only plain names and string literals`);
  };
  // A missing array element arrives as undefined and is refused like any other expression.
  const readText = (node?: Expression) => (node?.type === "StringLiteral" ? node.value : refuse());
  const readDeclaration = (node: Expression): MessageDeclaration =>
    node.type === "ArrayExpression"
      ? [readText(node.elements[0]?.expression), readText(node.elements[1]?.expression)]
      : readText(node);

  // Only `.tsx` files are parsed with JSX, because there a type assertion such as `<T>value` would
  // be read as a tag.
  const program = parseSync(source, { syntax: "typescript", tsx: file.endsWith("x"), target: "esnext" });
  return findDeclaringCalls(program).flatMap((call) => {
    const group = call.arguments[0]?.expression;
    if (group?.type !== "ObjectExpression") return refuse();
    // Shorthand names, spreads, methods and computed keys are refused. A numeric key becomes a
    // string.
    return group.properties.map((property) =>
      property.type === "KeyValueProperty" && property.key.type !== "Computed"
        ? resolveMessage(String(property.key.value), readDeclaration(property.value))
        : refuse(),
    );
  });
}

/**
 * Searches every field of the tree, so a call is found at any depth, but does not look inside a
 * call it has found.
 */
function findDeclaringCalls(node: unknown): CallExpression[] {
  if (isDeclaringCall(node)) return [node];
  return isObject(node) ? Object.values(node).flatMap(findDeclaringCalls) : [];
}

function isDeclaringCall(node: unknown): node is CallExpression {
  return (
    isObject(node) &&
    node.type === "CallExpression" &&
    isObject(node.callee) &&
    node.callee.value === DECLARING_FUNCTION
  );
}
