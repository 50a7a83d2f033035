/** What the page's scripts ask of a browser, and the oldest that play the game do not have. */
import { createRequire } from "node:module";
import type { CompatStatement } from "@mdn/browser-compat-data/types";
import { type ESTree, parseSync, type Plugin, Visitor } from "vite";

const OLDEST = { webview_android: 80, webview_ios: 15 };

/** Tells of it, for the page and for each worker. */
export function tellAskedInVain(tell: (fault: string) => void): Plugin {
  return {
    name: "asked-in-vain",
    generateBundle: {
      order: "post",
      handler(_options, bundle) {
        const page = new Map<string, string>();
        const places = [page];
        for (const file of Object.values(bundle)) {
          const { fileName } = file;
          if (file.type === "chunk") page.set(fileName, file.code);
          // A worker has all that it needs in its own file.
          else if (fileName.endsWith(".js"))
            places.push(new Map([[fileName, String(file.source)]]));
          else if (fileName.endsWith(".html"))
            for (const [i, [, code]] of [...inlineScripts(String(file.source))].entries())
              page.set(`${fileName}, script ${i + 1}`, code);
        }
        const faults = places.flatMap((scripts) => askedInVain(scripts));
        if (faults.length > 0)
          tell(["The oldest browsers that play the game cannot read:", ...faults].join("\n  "));
      },
    },
  };
}

const inlineScripts = (html: string) => html.matchAll(/<script>([^]*?)<\/script>/g);

/** Of scripts that run in one place, by name. */
export function askedInVain(scripts: ReadonlyMap<string, string>): string[] {
  const faults: string[] = [];
  const called = new Map<string, string>();
  const own = new Set<string>();
  for (const [file, code] of scripts) {
    const cite = ({ start }: { start: number }) =>
      `${file}: …${code.slice(Math.max(0, start - 30), start + 50)}…`;
    readScript(code, {
      unread: (what, node) => faults.push(`${what} (${cite(node)})`),
      calls: (name, node) => called.has(name) || called.set(name, cite(node)),
      defines: (name) => own.add(name),
    });
  }
  unknown ??= newFunctions();
  for (const [name, place] of called)
    if (unknown.has(name) && !own.has(name) && !ASKED_FOR_FIRST.has(name))
      faults.push(`${name}, which has no stand-in (${place})`);
  return faults;
}

/** The names of all functions and classes that came after the oldest browsers. */
let unknown: Set<string> | undefined;

/** Called only where the browser has them. */
const ASKED_FOR_FIRST = new Set([
  "OffscreenCanvas",
  "convertToBlob",
  "drawBuffersWEBGL",
  "getPreferredCanvasFormat",
  "transferToImageBitmap",
]);

interface Reader {
  unread(what: string, node: { start: number }): void;
  calls(name: string, node: { start: number }): void;
  defines(name: string): void;
}

const typeOf = ({ type }: { type: string }) => type;
const isSpread = (node: { type: string }) => node.type === "SpreadElement";

interface Link {
  optional?: boolean;
  callee?: Link;
  object?: Link;
}

/** One of the links up to this one is `?.`. */
function mayBeSkipped(node: object): boolean {
  const { optional, callee, object = callee } = node as Link;
  return optional === true || (object !== undefined && mayBeSkipped(object));
}

/** Finds what came between the oldest browsers and those for which the bundler writes (`build.target`). */
function readScript(code: string, { unread, calls, defines }: Reader): void {
  /** What is open around a node: functions, and fields of classes. */
  const around: ("function" | "field")[] = [];
  const enter = (kind: "function" | "field") => () => void around.push(kind);
  const leave = () => void around.pop();
  const nameOf = (key: { type: string; name?: unknown }) =>
    key.type === "Identifier" ? String(key.name) : "";
  const calledName = ({ callee }: ESTree.CallExpression | ESTree.NewExpression) =>
    nameOf(callee.type === "MemberExpression" ? callee.property : callee);
  new Visitor({
    FunctionDeclaration: (node) => {
      defines(node.id?.name ?? "");
      enter("function")();
    },
    FunctionExpression: enter("function"),
    ArrowFunctionExpression: enter("function"),
    "FunctionDeclaration:exit": leave,
    "FunctionExpression:exit": leave,
    "ArrowFunctionExpression:exit": leave,
    "PropertyDefinition:exit": leave,
    PropertyDefinition: (node) => {
      defines(nameOf(node.key));
      enter("field")();
    },
    MethodDefinition: (node) => {
      if (node.key.type === "PrivateIdentifier") unread("a private method", node);
      defines(nameOf(node.key));
    },
    StaticBlock: (node) => unread("static { }", node),
    AssignmentExpression: (node) => {
      if (/^(\?\?|\|\||&&)=$/.test(node.operator)) unread(node.operator, node);
      if (node.left.type === "MemberExpression") defines(nameOf(node.left.property));
    },
    BinaryExpression: (node) => {
      if (typeOf(node.left) === "PrivateIdentifier") unread("#name in", node);
    },
    AwaitExpression: (node) => {
      if (!around.includes("function")) unread("await outside of a function", node);
    },
    Literal: (node) => {
      if (!("regex" in node)) return;
      if (/\(\?<[=!]/.test(node.regex.pattern)) unread("a lookbehind", node);
      if (/[dv]/.test(node.regex.flags)) unread(`the flags ${node.regex.flags}`, node);
    },
    // Safari 15 then takes names that stand in the value for unknown.
    ParenthesizedExpression: (node) => {
      if (around.at(-1) === "field") unread("parentheses in a field's value", node);
    },
    CallExpression: (node) => {
      // Chromium calls it before its version 91 even where there is no function.
      if (mayBeSkipped(node) && node.arguments.slice(0, -1).some(isSpread))
        unread("?. with a spread list before the last argument", node);
      // "a.b?.()" asks first.
      if (!node.optional) calls(calledName(node), node);
    },
    NewExpression: (node) => calls(calledName(node), node),
    Property: (node) => defines(nameOf(node.key)),
    VariableDeclarator: (node) => defines(nameOf(node.id)),
  }).visit(parseSync("script.js", code).program);
}

type Entry = Record<string, { __compat?: CompatStatement }>;

/** What the list of browsers' functions has, each with its members. */
interface Compat {
  api: Entry;
  javascript: { builtins: Entry };
}

function newFunctions(): Set<string> {
  const { api, javascript } = createRequire(import.meta.url)("@mdn/browser-compat-data") as Compat;
  const names = { known: new Set<string>(), unknown: new Set<string>() };
  const note = (entries: Entry) => {
    for (const [key, { __compat: compat }] of Object.entries(entries)) {
      const name = key.replace(/_(static|event)$/, "");
      // The minifier's own names are shorter.
      if (compat && name.length > 3) names[isKnown(compat) ? "known" : "unknown"].add(name);
    }
  };
  for (const owners of [api, javascript.builtins]) {
    note(owners);
    for (const owner of Object.values(owners)) note(owner as Entry);
  }
  return new Set([...names.unknown].filter((name) => !names.known.has(name)));
}

const isKnown = ({ support }: CompatStatement): boolean =>
  Object.entries(OLDEST).every(([browser, version]) =>
    [support[browser as keyof typeof OLDEST]].flat().some((since) => {
      if (!since?.version_added || since.version_removed || since.flags || since.prefix)
        return false;
      return parseFloat(since.version_added.replace("≤", "")) <= version;
    }),
  );
