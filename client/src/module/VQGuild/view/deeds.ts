import type { unionLog } from "../../../../message/vq/unionData";
import { DateUtil } from "../../../utils/DateUitl";
import { VQGuildMgr } from "../VQGuildMgr";
import { logText } from "./logText";

/** Who all did the same are named up to this many. */
const MOST_NAMED = 2;
/** Of their names: with more, one line ends before it tells what they did. */
const MOST_LETTERS = 12;

/** What one or several did on one day. */
export interface Deed {
  text: string;
  day: string;
  /** The newest time. */
  time: number;
  /** One line of each, the newest first. */
  people: unionLog[];
}

/** What the log tells, the newest first. What several did on one day is one deed. */
export function deedsOf(log: readonly unionLog[]): Deed[] {
  const deeds = new Map<string, unionLog[]>();
  for (const line of log.toReversed()) {
    const deed = `${dayOf(line)} ${logText(line).replace(nameOf(line), "")}`;
    deeds.set(deed, [...(deeds.get(deed) ?? []), line]);
  }
  return [...deeds.values()].map(deedOf);
}

const dayOf = ({ time }: unionLog): string => DateUtil.getDayTime(time * 1000);
const nameOf = ({ str }: unionLog): string => str.split(" ", 1)[0];

/** The user name of whoever did it. Who has left since is known by his nickname only. */
export function doerOf(line: unionLog): string | undefined {
  const members = VQGuildMgr.ins.guildAllMemberInfo;
  return members?.find(({ nickname }) => nickname === nameOf(line))?.username;
}

function deedOf(lines: unionLog[]): Deed {
  const [newest] = lines;
  const people = [...new Map(lines.map((line) => [nameOf(line), line])).values()];
  const names = people.slice(0, MOST_NAMED).map(nameOf);
  if (names.join("").length > MOST_LETTERS) names.length = 1;
  const named = names.join("、");
  const who = people.length > names.length ? `${named}等${people.length}人` : named;
  const text = logText({ ...newest, str: newest.str.replace(nameOf(newest), who) });
  return { text, day: dayOf(newest), time: newest.time, people };
}
