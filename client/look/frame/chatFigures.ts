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
const IDLE_SECONDS = 20;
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

export interface ChatFigures {
  /** Mean script of a frame, in ms. */
  idle: number;
  open: number;
  closed: number;
  early: Holdings;
  late: Holdings;
}

/** So many minutes of a busy channel, with the chat open on it and then behind the main screen. */
export async function measure(minutes: number): Promise<ChatFigures> {
  stage.isDrawn = true;
  holdTime();
  let said = 0;
  const run = async (seconds: number, isBusy: boolean): Promise<number> => {
    let [ms, frames, due] = [0, 0, 0];
    for (const end = clock.elapsed + seconds * 1000; clock.elapsed < end; frames++) {
      await new Promise((next) => setTimeout(next));
      const start = performance.now();
      if (isBusy) for (due += LINES_A_SECOND / 30; due >= 1; due--) speak(said++);
      clock.step(FRAME_MS);
      ms += performance.now() - start;
    }
    return ms / frames;
  };
  await run(IDLE_SECONDS, false);
  const idle = await run(IDLE_SECONDS, false);
  const closed = await run(IDLE_SECONDS, true);
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [true, 0]);
  await run(IDLE_SECONDS, true);
  await whenDrawn();
  const early = holdings();
  const open = await run(minutes * 60, true);
  const late = holdings();
  E.ins.event(EventName.VQ_OPEN_OR_CLOSE_CHAT_VIEW, [false]);
  return { idle, open, closed, early, late };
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

function holdings(): Holdings {
  const { listeners, timers } = liveCounts();
  const textMiB = textMemoryBytes() / 2 ** 20;
  return { nodes: findNodes(() => true).length, listeners, timers, textMiB };
}
