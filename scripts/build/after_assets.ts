import { Compilation, type RspackPluginInstance, sources } from "@rspack/core";

export interface FinishedBundle {
  readonly compilation: Compilation;
  emit(file: string, content: string | Buffer): void;
}

/** A plugin that runs once names and contents are final. What it emits is neither minified nor mapped. */
export function afterAssets(
  name: string,
  run: (bundle: FinishedBundle) => void | Promise<void>,
): RspackPluginInstance {
  return {
    apply(compiler) {
      compiler.hooks.thisCompilation.tap(name, (compilation) => {
        const stage = Compilation.PROCESS_ASSETS_STAGE_REPORT;
        compilation.hooks.processAssets.tapPromise({ name, stage }, async () => {
          // A failure here would only hide the errors that explain it.
          if (compilation.errors.length > 0) return;
          await run({
            compilation,
            emit: (file, content) => compilation.emitAsset(file, new sources.RawSource(content)),
          });
        });
      });
    },
  };
}
