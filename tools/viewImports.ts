/**
 * A view is loaded when it is opened. So the table of views is the only one to import it, but for a view
 * that extends it. Types load nothing, and tests may.
 */
import { readFileSync } from "node:fs";
import { dirname, join } from "node:path/posix";
import { filesIn } from "./filesIn";

const TABLE = join("client", "src", "manager", "FGUI", "views");

const sourcesIn = (folder: string): string[] =>
  filesIn(folder)
    .filter((file) => file.endsWith(".ts") && !file.endsWith(".test.ts"))
    .map((file) => join(folder, file));

function viewFiles(): Set<string> {
  const entry = /import\("([^"]+)"\)\s*\.then\(\s*\(m\) => m\.\w+/g;
  return new Set(
    sourcesIn(TABLE).flatMap((file) =>
      [...readFileSync(file, "utf8").matchAll(entry)].map(([, path]) => join(TABLE, path)),
    ),
  );
}

export function importsOfViews(): string[] {
  const views = viewFiles();
  return sourcesIn(join("client", "src")).flatMap((file) => {
    const text = readFileSync(file, "utf8");
    return [...text.matchAll(/^import \{([^}]*)\} from "(\.[^"]+)";/gm)].flatMap(
      ([, names, path]) => {
        if (!views.has(join(dirname(file), path))) return [];
        const wrong = names
          .split(",")
          .map((name) => name.trim())
          .filter((name) => name && !name.startsWith("type ") && !text.includes(`extends ${name}`));
        return wrong.map((name) => `${file}: ${name} of ${path}`);
      },
    );
  });
}
