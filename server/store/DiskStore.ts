import { spawnSync } from "node:child_process";
import { accessSync, constants, existsSync, mkdirSync, statfsSync, statSync } from "node:fs";
import { createRequire } from "node:module";
import { join } from "node:path";
import { open, type RootDatabase, type Transaction } from "lmdb";
import { type Store, StoreError } from "./Store";

const WORLD_FILE = "world.mdb";
const HOLDER_FILE = "holder.mdb";
const OPTIONS = { noSubdir: true, encoding: "string" } as const;
/** A new world takes half of it. */
const LEAST_FREE_BYTES = 16_000_000;
/** Raise it when stored texts change in a way that older servers would misread. */
const FORMAT = { key: "format", text: "1" };

/** The store in a folder, which one server at a time may hold. */
export class DiskStore implements Store {
  private readonly world: RootDatabase<string, string>;
  private readonly holder: RootDatabase;
  private readonly hold: Transaction;

  constructor(folder: string) {
    try {
      mkdirSync(folder, { recursive: true });
      requireRights(folder);
      requireRoom(folder);
      this.holder = open({ path: join(folder, HOLDER_FILE), ...OPTIONS });
    } catch (failure) {
      throw unopened("it", failure);
    }
    this.hold = this.holder.useReadTransaction();
    try {
      requireSoleReader(this.holder);
      this.world = openWorld(join(folder, WORLD_FILE));
    } catch (failure) {
      void this.letGo();
      throw unopened(WORLD_FILE, failure);
    }
  }

  *read(): Iterable<[string, string]> {
    for (const { key, value } of this.world.getRange()) if (key !== FORMAT.key) yield [key, value];
  }

  write(changes: ReadonlyMap<string, string | undefined>): void {
    const { world } = this;
    world.transactionSync(() => {
      if (!world.doesExist(FORMAT.key)) world.putSync(FORMAT.key, FORMAT.text);
      for (const [key, text] of changes) {
        if (text === undefined) world.removeSync(key);
        else world.putSync(key, text);
      }
    });
  }

  async close(): Promise<void> {
    await this.world.close();
    await this.letGo();
  }

  private letGo(): Promise<void> {
    this.hold.done();
    return this.holder.close();
  }
}

function unopened(what: string, failure: unknown): StoreError {
  if (failure instanceof StoreError) return failure;
  const { message } = failure as Error;
  return new StoreError(`${what} cannot be opened (${message})`, { cause: failure });
}

function requireRights(folder: string): void {
  const files = [HOLDER_FILE, WORLD_FILE].flatMap((file) => [file, `${file}-lock`]);
  for (const path of [folder, ...files.map((file) => join(folder, file)).filter(existsSync)])
    accessSync(path, constants.R_OK | constants.W_OK);
}

/** The files are mapped into memory: where the disk has no room for them, that kills the process. */
function requireRoom(folder: string): void {
  const { bavail, bsize } = statfsSync(folder);
  if (bavail * bsize < LEAST_FREE_BYTES) throw new StoreError("its disk is full");
}

/**
 * A server holds the folder by reading the holder's file for as long as it runs. The system ends that
 * with the process, so a killed server leaves no lock behind.
 */
function requireSoleReader(holder: RootDatabase): void {
  holder.readerCheck();
  const processes = [...holder.readerList().matchAll(/^\s*(\d+) /gm)].map(([, id]) => Number(id));
  const other = processes.find((id) => id !== process.pid);
  if (other) throw new StoreError(`another server holds it (process ${other})`);
}

function openWorld(path: string): RootDatabase<string, string> {
  const size = statSync(path, { throwIfNoEntry: false })?.size;
  if (size === 0) throw new StoreError(`${WORLD_FILE} is empty: delete it to begin a new world`);
  if (size) requireReadable(path);
  const world = open<string, string>({ path, ...OPTIONS });
  if (world.getKeysCount() === 0 || world.get(FORMAT.key) === FORMAT.text) return world;
  void world.close();
  throw new StoreError("it is not in the format of this server");
}

/** The file is mapped into memory: reading a damaged one kills the process, so another tries first. */
function requireReadable(path: string): void {
  const script = `
    const [, library, options] = process.argv;
    for (const _ of require(library).open(JSON.parse(options)).getRange());`;
  const library = createRequire(import.meta.url).resolve("lmdb");
  const options = JSON.stringify({ path, ...OPTIONS, readOnly: true });
  const { status, stderr } = spawnSync(process.execPath, ["-e", script, library, options]);
  if (status === 0) return;
  const reason = /^\w*Error: (.*)$/m.exec(String(stderr))?.[1] ?? "the file is damaged";
  throw new StoreError(`${WORLD_FILE} cannot be read (${reason})`);
}
