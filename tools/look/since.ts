/*
 * Runs the scene player once in a temporary worktree of the given commit and once in the working
 * tree, then compares the two folders of pictures by file name. Both runs must have ended before
 * the report reads a folder. The report measures each pair, keeps those above a threshold, and
 * prints shares, contact sheets and names found on one side only. The worktree is removed even
 * when a step throws.
 */
import { spawn } from "node:child_process";
import { once } from "node:events";
import { copyFileSync, existsSync, mkdtempSync, readFileSync, rmSync, symlinkSync } from "node:fs";
import { readdir, readFile, writeFile } from "node:fs/promises";
import { tmpdir } from "node:os";
import { join, resolve } from "node:path";
import { createCanvas, ImageData, loadImage } from "@napi-rs/canvas";
import pixelmatch from "pixelmatch";
import { writeContactSheets } from "./contactSheet";

/** A drifting mote or a beating red dot changes less of a picture. */
const LEAST_SHARE = 0.001;
/** As it was, as it is, and what differs: two pictures a row. */
const SHEET = { columns: 6, most: 48 };

const [LOCK, PACKAGES] = ["package-lock.json", "node_modules"];

/**
 * Plays the scenes in this tree and in that of another commit, and names those whose pictures differ,
 * the most changed first. It judges nothing.
 */
export async function tellChangesSince(commit: string, args: string[], out: string): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), "tanbao-since-"));
  const tree = join(folder, "tree");
  try {
    await run("git", ["worktree", "add", "--detach", tree, commit], ".");
    // Equal lock files mean equal packages, so a link to this tree's folder spares an
    // installation.
    if (readFileSync(LOCK).equals(readFileSync(join(tree, LOCK))))
      symlinkSync(resolve(PACKAGES), join(tree, PACKAGES), "junction");
    else await run("npm", ["ci"], tree);
    // One after the other: each keeps the whole machine busy.
    for (const root of [tree, "."]) {
      // Pictures left by an earlier run would otherwise be compared as if this one had made them.
      rmSync(join(root, out), { recursive: true, force: true });
      // The flags that this process was started with are handed on to the child.
      const look = [...process.execArgv, "tools/look.ts", "--steady", ...args];
      // A run that ends with an error may still have left pictures to compare.
      await run(process.execPath, look, root, { mayFail: true });
    }
    await report(join(tree, out), out);
  } finally {
    // Git may have failed to add the tree, and an error here would hide the first one.
    await run("git", ["worktree", "remove", "--force", tree], ".", { mayFail: true });
    rmSync(folder, { recursive: true, force: true });
  }
}

async function run(command: string, args: string[], cwd: string, { mayFail = false } = {}) {
  const isNpm = command === "npm";
  // On Windows npm is a script, which only a shell starts.
  const child = spawn(command, args, { cwd, stdio: "inherit", shell: isNpm });
  // A child ended by a signal gives null, which counts as failure. One that cannot start rejects
  // here, even with `mayFail`.
  const [code] = await once(child, "close");
  if (code !== 0 && !mayFail) throw new Error(`${command} ${args.join(" ")} failed`);
}

async function report(before: string, now: string): Promise<void> {
  // The pattern admits no hyphen, so the `-was` and `-marks` pictures written below never count as
  // scenes.
  const pictures = async (folder: string) =>
    existsSync(folder) ? (await readdir(folder)).filter((file) => /^\w+\.png$/.test(file)) : [];
  const [old, present] = await Promise.all([pictures(before), pictures(now)]);
  const changes: { name: string; share: number }[] = [];
  for (const file of present.filter((one) => old.includes(one))) {
    const name = file.replace(".png", "");
    const share = await compare(
      join(before, file),
      join(now, file),
      join(now, `${name}-marks.png`),
    );
    // Of 360 × 720 pixels, 259 differing ones are passed over and 260 are reported. `compare`
    // writes marks from the same limit on.
    if (share < LEAST_SHARE) continue;
    copyFileSync(join(before, file), join(now, `${name}-was.png`));
    changes.push({ name, share });
  }
  changes.sort((a, b) => b.share - a.share);
  const rows = changes.flatMap(({ name }) => [`${name}-was`, name, `${name}-marks`]);
  const sheets = rows.length > 0 ? await writeContactSheets(now, "since", rows, SHEET) : [];
  for (const { name, share } of changes)
    console.log(`${(share * 100).toFixed(1).padStart(5)} %  ${name}`);
  const only = (title: string, some: string[], others: string[]) => {
    const names = some.filter((file) => !others.includes(file));
    if (names.length > 0) console.log(`${title}: ${names.join(" ").replaceAll(".png", "")}`);
  };
  only("new", present, old);
  only("gone", old, present);
  for (const file of sheets) console.log(file);
  console.log(`${changes.length} of ${present.length} pictures differ`);
}

/** Gives the share of the picture that differs, and marks it. */
async function compare(before: string, now: string, marks: string): Promise<number> {
  const [a, b] = await Promise.all([pixelsOf(before), pixelsOf(now)]);
  // pixelmatch throws on unequal sizes. Such a pair counts as wholly changed, and the new picture
  // stands in for the marks that the sheet expects.
  if (a.width !== b.width || a.height !== b.height) {
    copyFileSync(now, marks);
    return 1;
  }
  const marked = new Uint8ClampedArray(a.data.length);
  // pixelmatch returns the number of differing pixels and paints them into `marked`.
  const share = pixelmatch(a.data, b.data, marked, a.width, a.height) / (a.width * a.height);
  if (share >= LEAST_SHARE) {
    const canvas = createCanvas(a.width, a.height);
    canvas.getContext("2d").putImageData(new ImageData(marked, a.width), 0, 0);
    await writeFile(marks, await canvas.encode("png"));
  }
  return share;
}

async function pixelsOf(file: string) {
  const picture = await loadImage(await readFile(file));
  const pen = createCanvas(picture.width, picture.height).getContext("2d");
  pen.drawImage(picture, 0, 0);
  return pen.getImageData(0, 0, picture.width, picture.height);
}
