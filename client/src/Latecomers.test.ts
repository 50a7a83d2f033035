import { readFileSync } from "node:fs";
import { dirname, join } from "node:path";
import { beforeEach, expect, test, vi } from "vitest";
import { EventDispatcher } from "../../engine/core";
import { Client2GameMsgInit, MessageUtils } from "../message/messageBase";
import { OneMailData } from "../message/game/MailMsg";
import { Latecomers } from "./Latecomers";

/**
 * Hoisted, because the mock below is moved above the imports and needs this object by then.
 */
const late = vi.hoisted(() => ({ start: () => {}, isLost: false }));
// The getter throws when the list is taken out of the module, after the import itself has
// succeeded, so `come` fails at once.
vi.mock("./lateControllers", () => ({
  get lateControllers() {
    if (late.isLost) throw new Error("offline");
    return [() => late.start()];
  },
  lastControllers: [],
}));

let server: EventDispatcher;
let bus: EventDispatcher;
let heard: string[];

beforeEach(async () => {
  await Client2GameMsgInit.init();
  [server, bus, heard] = [new EventDispatcher(), new EventDispatcher(), []];
  // Set anew for each test, since it must listen to that test's own dispatchers.
  late.start = () => {
    server.on("mail", null, ({ mailId }: OneMailData) => heard.push(`late: mail ${mailId}`));
    bus.on("opened", null, (name: string) => heard.push(`late: ${name}`));
  };
  server.on("mail", null, () => heard.push("early: mail"));
});

function sendMail(mailId: number): void {
  const mail = Object.assign(MessageUtils.take(OneMailData), { mailId });
  server.event("mail", mail);
  // Clears the record as the pool would. A keeper that held the record itself, not a copy, would
  // replay a mail without its number.
  mail.clear();
}

test("whoever comes late hears what he has missed, in its order, also after a failed try", async () => {
  const latecomers = new Latecomers();
  latecomers.keep(server, bus);
  sendMail(1);
  bus.event("opened", ["bag"]);
  late.isLost = true;
  await expect(latecomers.come()).rejects.toThrow("offline");
  late.isLost = false;
  sendMail(2);
  await latecomers.come();
  sendMail(3);
  const live = ["early: mail", "late: mail 3"];
  const missed = ["late: mail 1", "late: bag", "late: mail 2"];
  // The early listener hears mails 1 and 2 once each: the replay reaches only those who registered
  // late. Mail 3 comes after it and goes to both directly.
  expect(heard).toEqual(["early: mail", "early: mail", ...missed, ...live]);
});

test("what the server has said before a line was lost does not come after the state that follows", async () => {
  const latecomers = new Latecomers();
  latecomers.keep(server, bus);
  sendMail(1);
  // Drops the server's earlier events from what is kept, so mail 1 is gone and mail 2 remains.
  server.event("caughtUp");
  sendMail(2);
  await latecomers.come();
  expect(heard.filter((line) => line.startsWith("late"))).toEqual(["late: mail 2"]);
});

test("nothing that is there at the start imports a manager that comes late", () => {
  // Leaves out what vanishes in compilation: `import type` by the pattern, and lists in which each
  // name is marked `type` by the filter.
  const importsOf = (file: string) =>
    [...readFileSync(file, "utf8").matchAll(/^(?:import|export) (?!type)([^;]*?)"(\.[^"]+)";/gm)]
      .filter(([, names]) => !/^\{(\s*type \w+,?)+\s*\} from $/.test(names))
      .map(([, , path]) => join(dirname(file), path));
  const read = (path: string) => {
    for (const file of [`${path}.ts`, join(path, "index.ts")])
      try {
        return { file, imports: importsOf(file) };
      } catch {}
    return undefined;
  };
  const early = new Map<string, string>([["client/src/NuveMain", ""]]);
  for (const view of ["VQMainView", "VQMainBottomView"])
    early.set(`client/src/module/VQMain/view/${view}`, "");
  // A Map's loop also visits keys added while it runs, so this walks the whole import graph. Each
  // path keeps the file that first led to it, which the failure message then shows.
  for (const path of early.keys())
    for (const other of read(path)?.imports ?? []) if (!early.has(other)) early.set(other, path);

  const managers = importsOf("client/src/lateControllers.ts").filter(
    (path) => !/VQReddot|engine/.test(path),
  );
  // Guards the test itself: if the pattern stopped matching, few files would be found and the next
  // check would pass for nothing.
  expect(early.size).toBeGreaterThan(1000);
  expect(managers.filter((path) => early.has(path)).map((path) => [early.get(path), path])).toEqual(
    [],
  );
});
