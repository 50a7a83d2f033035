/** The page's half of `npm run bench -- chat`. It is loaded when the main screen has been drawn. */
import { clock, findNodes, liveCounts, stage, whenDrawn } from "../../../engine";
import { textMemoryBytes } from "../../../engine/text/lettering";
import { enumChatType } from "../../message/enums";
import { ChatGS2C } from "../../message/game/ChatMsg";
import { ChatManager } from "../../src/manager/ChatManager";
import { E } from "../../src/manager/E";
import { EventName } from "../../src/manager/EventName";
import { holdTime } from "./time";

const FRAME_MS = 1000 / 30;
const LINES_A_SECOND = 20;
const WORDS = [
  "谁看见一把勺子？",
  "汤两文，勺子另算。[#3/]",
  "看看我的?//xyz/1_201//?",
  "三缺一，来个会修灯的，带狗的优先，狗要会看家。",
];

export interface Holdings {
  nodes: number;
  listeners: number;
  timers: number;
  textMiB: number;
}

/** The main screen alone, with a busy channel behind it, or with the chat open on that channel. */
export type Phase = "idle" | "closed" | "open";

let said = 0;

/** Gives the number of frames. */
export async function play(phase: Phase, seconds: number): Promise<number> {
  stage.isDrawn = true;
  holdTime();
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, phase === "open" ? [true, 0] : [false]);
  let [frames, due] = [0, 0];
  for (const end = clock.elapsed + seconds * 1000; clock.elapsed < end; frames++) {
    await new Promise((next) => setTimeout(next));
    if (phase !== "idle") for (due += LINES_A_SECOND / 30; due >= 1; due--) speak(said++);
    clock.step(FRAME_MS);
  }
  await whenDrawn();
  return frames;
}

function speak(at: number): void {
  const username = `1000${at % 40}`;
  const msg = `${WORDS[at % WORDS.length]} ${at}`;
  const fields = {
    uuid: `b${at}`,
    type: enumChatType.world,
    username,
    nickname: `灯下客${at % 40}`,
  };
  const line = ChatGS2C.with({ ...fields, msg, headIcon: 1 + (at % 12), cLv: 9 });
  ChatManager.ins.onSvrChatMsg(line, 0, at, true);
}

export function holdings(): Holdings {
  const { listeners, timers } = liveCounts();
  const textMiB = textMemoryBytes() / 2 ** 20;
  return { nodes: findNodes(() => true).length, listeners, timers, textMiB };
}
