/** The way through the chapters: points, squares and bosses, as far as the stamina goes. */
import { eCmdType, toJson } from "../../client/message/commands";
import {
  eTeamtype,
  ExploreType,
  FightEndCode,
  FightStep,
  squareEventEnum,
  TurnInput,
} from "../../client/message/enums";
import {
  VQ_Battle_Msg,
  VQ_OpenExploreChapterC2GS,
} from "../../client/message/vq/VQExploreChapterGS2C";
import type { squareData } from "../../client/message/vq/playModeData";
import { firstEventOf, isPastLastPoint } from "../../client/src/module/VQLevel/rules";
import {
  VQExploreBossListTbl,
  VQExploreChapterTbl,
  VQExploreEventSpecialTbl,
  VQMainLevelTbl,
} from "../../client/src/tbl";
import type { Phone } from "./Phone";

/** From here on the dog leads. */
const AUTO_FROM = 2016;
/** A fight is begun by whoever has a chance. */
const BOLDEST = 1.05;
const QUICK = { stamina: 25, steps: 5 };
const STEPS_BETWEEN_CARE = 5;

/** Opens a fight of the server's, lets it play by itself, and sees it through. Whether it was won. */
export function fight(phone: Phone, kind: eTeamtype, row: number, guid = "", arg = 0): boolean {
  const inputs = toJson([{ frame: 0, input: TurnInput.AutoCast }]);
  const request = [kind, row, arg, 0, FightStep.Open, 0];
  if (!phone.ask(eCmdType.teamFight, request, [inputs, guid])) return false;
  phone.ask(eCmdType.teamFightEnd, [kind, row, FightEndCode.Normal]);
  return phone.toldNumber(eCmdType.teamFight, 3) === 1;
}

const isStrongEnough = (phone: Phone, levelId: number): boolean =>
  (VQMainLevelTbl.getCfg(levelId)?.needFight ?? 0) <= phone.data.combatPower * BOLDEST;

/** So many explorations, unless the stamina ends before. He takes care of himself now and then. */
export function explore(phone: Phone, most: number, takeCare: () => void): void {
  let sinceCare = 0;
  for (let left = most; left > 0;) {
    const steps = takeStep(phone);
    if (steps === 0) break;
    left -= steps;
    sinceCare += steps;
    if (sinceCare < STEPS_BETWEEN_CARE) continue;
    sinceCare = 0;
    takeCare();
  }
  takeCare();
}

/** Gives the explorations: none when there is nothing that he can do. */
function takeStep(phone: Phone): number {
  const { vq_exploreChapterData: progress, currency } = phone.data;
  const line = progress.exploreDic[ExploreType.explore];
  const chapter = VQExploreChapterTbl.getCfg(line.curExploreChapterId);
  if (!chapter) return 0;
  const isTired = currency.POWER < chapter.powerConsume;
  if (!isPastLastPoint(line)) {
    if (isTired) return 0;
    const battle = line.curExploreEventId;
    const param = battle > AUTO_FROM ? "auto" : "";
    return Number(phone.send(VQ_Battle_Msg.with({ battle, isWin: true, param })));
  }
  const [room] = chapter.afkExploreRoomGroup;
  const guards = VQExploreBossListTbl.getCfgsByRoomId(room);
  if (guards.length === 0) return meetBoss(phone, chapter.nextChapter ?? 0);
  phone.ask(eCmdType.squareData, [room]);
  const square = phone.told<squareData>(eCmdType.squareData);
  if (!square || square.killBossNum >= guards.length)
    return meetBoss(phone, chapter.nextChapter ?? 0);

  const events = Object.values(square.event);
  const boss = events.find(({ type }) => type === squareEventEnum.boos);
  const { guid } = boss ?? events[0];
  if (!boss?.activate)
    return isTired ? 0 : Number(phone.ask(eCmdType.squareEventOver, [], [guid, "auto"]));
  const levelId = guards.find(({ id }) => id === boss.id)?.bossFightId ?? 0;
  const isBeaten =
    isStrongEnough(phone, levelId) && fight(phone, eTeamtype.squareBoss, levelId, guid);
  return Number(isBeaten) || exploreQuickly(phone);
}

function meetBoss(phone: Phone, bossChapter: number): number {
  const event = firstEventOf(bossChapter);
  const levelId = VQExploreEventSpecialTbl.getCfg(event)?.mainLevel ?? 0;
  if (!isStrongEnough(phone, levelId)) return exploreQuickly(phone);
  phone.send(VQ_OpenExploreChapterC2GS.with({ exploreChapterId: bossChapter }));
  return Number(fight(phone, eTeamtype.mainBoss, event)) || exploreQuickly(phone);
}

/** What is left to do with the stamina while a boss bars the way. */
function exploreQuickly(phone: Phone): number {
  const { dayCount } = phone.data.z7z8Data.boomData;
  const isDone =
    phone.data.currency.POWER >= QUICK.stamina && phone.ask(eCmdType.boom, [1, dayCount, 1]);
  return isDone ? QUICK.steps : 0;
}
