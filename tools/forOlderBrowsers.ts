import { transform } from "esbuild";
import { minifySync, type Plugin } from "vite";

/**
 * Writes `a ??= b` in full, in the page's scripts and in its workers': Chromium reads it from version 85 on.
 * The bundler would do so itself if it were asked for browsers of that age. But then it would write every
 * field of a class as a `defineProperty`, too, and a fight would cost 1.6 times as much.
 */
export function forOlderBrowsers(): Plugin {
  const rewrite = async (name: string, code: string, isModule = false) => {
    if (!/(\?\?|\|\||&&)=/.test(code)) return code;
    const supported = { "logical-assignment": false };
    const whole = await transform(code, { target: "esnext", charset: "utf8", supported });
    return minifySync(name, whole.code, { module: isModule, compress: false }).code;
  };
  return {
    name: "for-older-browsers",
    apply: ({ build }, { command }) => command === "build" && build?.minify !== false,
    generateBundle: {
      // Sooner, and the minifier would write it anew.
      order: "post",
      async handler(_options, bundle) {
        const scripts = Object.values(bundle).map(async (file) => {
          if (file.type === "chunk") file.code = await rewrite(file.fileName, file.code, true);
          else if (file.fileName.endsWith(".js"))
            file.source = await rewrite(file.fileName, String(file.source));
        });
        await Promise.all(scripts);
      },
    },
  };
}
