// The lists that a packaged build declares in its package file.
import * as Proto from "#base/proto/proto.ts";

export const FileAssociation = Proto.createMessage(() => ({
  /** Without the dot. */
  ext: Proto.requiredString(1),
  mimeType: Proto.requiredString(2),
  rank: Proto.optionalString(3),
  role: Proto.optionalString(4),
}));
export type FileAssociation = Proto.Infer<typeof FileAssociation>;

export const FileAssociations = Proto.createMessage(() => ({
  fileAssociations: Proto.repeatedObject(1, FileAssociation),
}));

export const NativeModule = Proto.createMessage(() => ({
  name: Proto.requiredString("name", 1),
  /** Relative to the application folder or, in a packaged build, to the parent of the executable's folder. */
  path: Proto.requiredString("path", 2),
}));
export type NativeModule = Proto.Infer<typeof NativeModule>;

export const NativeModules = Proto.createMessage(() => ({
  modules: Proto.repeatedObject("modules", 1, NativeModule),
}));
