/*
 * Turns a failed start into text for the console, ending in most cases with a command to type.
 * `startFault` sorts the failure by its class, then by its error code, and last by missing rights.
 * The helpers build the command for the shell at hand and avoid the port or folder that was just
 * tried.
 */
import { existsSync } from "node:fs";
import { resolve } from "node:path";
import { fileURLToPath } from "node:url";
import { StoreError } from "../server/store/Store";

const PROJECT = fileURLToPath(new URL("..", import.meta.url));
const IS_WINDOWS = process.platform === "win32";

/** A start with this setting, in the shell that the system has. */
const startWith = (setting: string, value: string): string =>
  IS_WINDOWS ? `$env:${setting}="${value}"; npm start` : `${setting}=${value} npm start`;

/**
 * Compared as text, since the port may be a number or a string: 8081 gives 8082, anything else
 * gives 8081.
 */
const otherPort = (asked: string | number): string => {
  const port = ["8081", "8082"].find((one) => one !== String(asked))!;
  return `Type: ${startWith("PORT", port)}`;
};
const OTHER_HOST = `For all of its addresses type: ${startWith("HOST", "0.0.0.0")}`;
/**
 * `asked` has to be an absolute path, or `saves2` would be offered again to someone who has just
 * tried it.
 */
const otherStore = (asked: string): string => {
  const folder = ["saves2", "saves3"].find((one) => resolve(one) !== asked)!;
  return `For another world type: ${startWith("STORE", folder)}`;
};

/**
 * Accepts a missing failure too, because a StoreError may have no cause.
 */
const lacksRights = (failure: unknown): boolean =>
  /^(EACCES|EPERM|EROFS)$/.test((failure as NodeJS.ErrnoException | undefined)?.code ?? "");

const takeRights = (folder: string): string =>
  IS_WINDOWS
    ? `To be allowed to write there type: attrib -r "${folder}\\*" /s`
    : `To be allowed to write there type: sudo chown -R "$USER" "${folder}"; chmod -R u+rwX "${folder}"`;

/** What keeps the game from starting, and what to type. Nothing for a fault of the game's own. */
export function startFault(
  failure: unknown,
  asked: { port: string | number; address?: string; folder: string },
): string | undefined {
  // Comes before the codes: a store's fault is told by its own message, and its cause only decides
  // whether the command for rights is added.
  if (failure instanceof StoreError)
    return [
      `The server does not start on the store in ${asked.folder}: ${failure.message}.`,
      `The store is left as it is. ${otherStore(asked.folder)}`,
      ...(lacksRights(failure.cause) && existsSync(asked.folder) ? [takeRights(asked.folder)] : []),
    ].join("\n");
  const { code, syscall, message } = failure as NodeJS.ErrnoException;
  switch (code) {
    case "EADDRINUSE":
      return `Port ${asked.port} is taken by another program. ${otherPort(asked.port)}`;
    case "ERR_SOCKET_BAD_PORT":
      return `PORT is a number below 65536, and not ${asked.port}. ${otherPort(asked.port)}`;
    case "EADDRNOTAVAIL":
    case "ENOTFOUND":
    case "EAI_AGAIN":
      return `HOST is an address of this machine, and not ${asked.address}. ${OTHER_HOST}`;
    case "ENOSPC":
      return `The disk is full: the page's cache needs room in ${PROJECT}.`;
  }
  if (!lacksRights(failure)) return undefined;
  // Missing rights can concern the port or a file; the system call that failed tells which.
  return syscall === "listen"
    ? `The system keeps port ${asked.port} for itself. ${otherPort(asked.port)}`
    : `The page's cache in the project's folder cannot be written (${message}).\n${takeRights(PROJECT)}`;
}
