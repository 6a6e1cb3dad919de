import * as Proto from "#base/proto/proto.ts";

/** An optional field whose message is used nowhere else, and so is declared in place. */
export function optionalRecord<F extends Proto.Fields>(tag: number, fields: F) {
  return Proto.optionalObject(
    tag,
    Proto.createMessage(() => fields),
  );
}
