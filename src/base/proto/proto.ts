// The message runtime. Formats import it whole: `import * as Proto from "#base/proto/proto.ts"`.
export { createEnumUtil, type EnumType } from "./enum.ts";
export * from "./fields.ts";
export { createMessage, type MessageType } from "./message.ts";
export { createOneof, type OneofType } from "./oneof.ts";
export type { Codec, Field, Fields, Infer, InferInit, JsonObject, JsonValue, ValueOf } from "./types.ts";
