/*
 * Opens the client's windows in batches against the in-memory server, notes which requests go out
 * while each one opens, then cuts the connection and compares. After the reconnection, each noted
 * request must have been sent again or its command must have come back as a reply. One pair of
 * lists records the traffic for the whole test, and it is emptied before each window and before
 * each cut, so the order of these steps decides which window a request is charged to.
 */
import { expect, test } from "vitest";
import type { ViewName } from "../client/look/frame/viewTypes";
import { GameSocketManager } from "../client/loginmodule/manager/GameSocketManager";
import { eCmdType } from "../client/message/commands";
import { changeG2C, cmdC2G, ProtoMessage } from "../client/message/envelope";
import { FGUIManager, type FUIBase, type UIInfo } from "../client/src/manager/FGUI";
import { allViews } from "../client/src/manager/FGUI/UINameConst";
import { ActivityPage } from "../client/src/module/VQActivity/page/ActivityPage";
import type { GameServer } from "../server/GameServer";
import { LONG_FRAME_MS, play, until } from "./bench";
import { startOnMainScreen } from "./mainScreen";
import { sampleArgs } from "./sampleArgs";
import { PLAYERS } from "./tapper";

/** So many stand open at a time. */
const TOGETHER = 40;
/**
 * Six long frames. A request sent later than that is charged to the next window of the batch.
 */
const OPENING_MS = 300;
const ANSWERS_MS = 3000;
const OTHERS = new Set([
  ...["heartbeat", "oldMsg", "shushu_client", "horcrux6"], // no questions
  "recommendFriend", // drawn at random
  "playerlevel_3", // stands in the player's record
  "teamElementLordRank", // good for some seconds
]);
/** Told by the dog's house whenever he has played, not asked by whatever opens meanwhile. */
const DOG_HAS_PLAYED = "piHomeActive 2,";

/** Both lists grow by what crosses the wire: requests with their numbers, replies by their command. */
function listen(server: GameServer): { asked: string[]; told: string[] } {
  const heard = { asked: [] as string[], told: [] as string[] };
  const codec = ProtoMessage.getIns();
  const accept = server.accept.bind(server);
  // Only connections accepted after this are heard, as the wrapping happens on acceptance.
  server.accept = (link) => {
    const wire = accept({
      ...link,
      send(frame) {
        // Decoding works on a copy, so the frame that is passed on stays as it was.
        const reply = codec.decode(frame.slice());
        if (reply instanceof changeG2C) heard.told.push(eCmdType[reply.mType]);
        link.send(frame);
      },
    });
    return {
      ...wire,
      receive(frame) {
        const request = codec.decode(frame.slice());
        if (request instanceof cmdC2G)
          heard.asked.push(`${eCmdType[request.mType]} ${request.value.join()}`);
        wire.receive(frame);
      },
    };
  };
  return heard;
}

test("what a window asks for as it opens, it is told again after a cut line", async () => {
  const game = await startOnMainScreen({ ...PLAYERS.member, settings: { idleResidents: true } });
  const { network, player, server } = game;
  const heard = listen(server);
  const cut = async () => {
    // The lists are emptied before the cut, so that they hold all that the reconnection brings.
    Object.assign(heard, { asked: [], told: [] });
    network.cut();
    // The client hears of the cut only in a later frame; without this pause its old state could
    // pass for a finished reconnection.
    await play();
    await until(() => player.connection && !GameSocketManager.ins.isReconnecting);
    await play(ANSWERS_MS, LONG_FRAME_MS);
  };
  await cut(); // from here on the wire is heard

  const windows: UIInfo<FUIBase>[] = [];
  for (const window of Object.values<UIInfo<FUIBase>>(allViews)) {
    const kind = await window.view?.();
    if (!kind || FGUIManager.ins.getPanel(window.uiName)) continue;
    if (kind.prototype instanceof ActivityPage) continue;
    // A declared parameter means the window needs arguments, so it is taken only if there are
    // samples for it.
    const isPlain = kind.prototype.onEnable.length === 0;
    if (isPlain || sampleArgs[window.uiName as ViewName]) windows.push(window);
  }
  const forgotten: string[] = [];
  for (let at = 0; at < windows.length; at += TOGETHER) {
    const some = new Map<string, string[]>();
    for (const window of windows.slice(at, at + TOGETHER)) {
      heard.asked = [];
      const args = sampleArgs[window.uiName as ViewName]?.();
      FGUIManager.ins.createOrOpenPanel2(window, { args });
      await play(OPENING_MS, LONG_FRAME_MS);
      some.set(
        window.uiName,
        heard.asked.filter(
          (request) => !OTHERS.has(request.split(" ")[0]) && !request.startsWith(DOG_HAS_PLAYED),
        ),
      );
    }
    await cut();
    for (const [name, requests] of some) {
      if (!FGUIManager.ins.getActivePanel(name)) continue;
      // A repeated request must match in its numbers too, but a reply counts by its command alone:
      // "x 1,2" is met by "x 1,2" asked or by any "x" told.
      const missing = requests.filter(
        (request) => !heard.asked.includes(request) && !heard.told.includes(request.split(" ")[0]),
      );
      if (missing.length > 0) forgotten.push(`${name}: ${missing.join("; ")}`);
      FGUIManager.ins.closePanel(name);
    }
  }
  expect(forgotten).toEqual([]);
});
