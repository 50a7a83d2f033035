/** The page's half of `npm run bench -- guildMap`. It is loaded when the main screen has been drawn. */
import { clock, stage, tapText, whenDrawn } from "../../../engine";
import { unionSLGState, unionSLGType } from "../../message/enums";
import { cUnionMember } from "../../message/vq/unionData";
import { unionCampsiteData, unionSLGEvent, unionSLGUser } from "../../message/vq/unionWorld";
import { E } from "../../src/manager/E";
import { EventName } from "../../src/manager/EventName";
import { FakePlaySLGMgr } from "../../src/module/fakeWorld/mgr/tricks/FakePlaySLGMgr";
import { VQGuildMgr } from "../../src/module/VQGuild/VQGuildMgr";
import { VQGuildSLGDataMgr } from "../../src/module/VQGuildWorld/mgr/VQGuildSLGDataMgr";
import { VQGuildWorldMonsterTbl, VQGuildWorldTbl } from "../../src/tbl";
import { ServerTime } from "../../src/utils/ServerTime";
import { holdTime } from "./time";
import type { Frame } from "./worldFigures";

const FULL = { camps: 50, events: 200, marches: 30 };
/**
 * A tenth of FULL in every count, so what grows with the number of figures shows against what the
 * map costs anyway.
 */
const TENTH = { camps: 5, events: 20, marches: 3 };
type Counts = typeof FULL;
/**
 * Id of the table row whose positions hold the camps; the positions of all other rows hold events.
 */
const CAMPS = 1;
/** A finger moves the map so far in a frame, first one way and then the other. */
const DRAG = { x: 26, y: 18 };
/**
 * Per round: 120 frames one way and 120 back, so the offsets add up to nothing and the next round
 * can pan the same stretch.
 */
const FRAMES = 240;
/** Before that the map lies still, and some of its figures begin to move. */
const REST_MS = 500;

/**
 * Each list holds 480 frames, from two recorded rounds of 240.
 */
export interface GuildMapFigures {
  full: Frame[];
  tenth: Frame[];
}

export const measure = async (): Promise<GuildMapFigures> => panOver({ tenth: TENTH, full: FULL });

/**
 * Needs the main screen, whose text it taps. The maps are measured one after another in key order,
 * because each replaces the last one's data in the same managers.
 */
export async function panOver<Name extends string>(
  maps: Record<Name, Counts>,
): Promise<Record<Name, Frame[]>> {
  let drawCalls = 0;
  const gl = WebGL2RenderingContext.prototype;
  gl.drawElements = gl.drawArrays = () => void drawCalls++;
  tapText("探宝团");
  while (!FakePlaySLGMgr.ins.running) await new Promise((next) => setTimeout(next, 100));
  stage.isDrawn = true;

  const pan = async (counts: Counts): Promise<Frame[]> => {
    populate(counts);
    FakePlaySLGMgr.ins.goCastle(0);
    const frames: Frame[] = [];
    for (let round = 0; round < 3; round++) {
      clock.tick(REST_MS);
      for (let i = 0; i < FRAMES; i++) {
        // Gives waiting callbacks their turn before the watch starts, so their time is not charged
        // to the frame.
        await new Promise((next) => setTimeout(next));
        const start = performance.now();
        drawCalls = 0;
        const way = i < FRAMES / 2 ? 1 : -1;
        FakePlaySLGMgr.ins.moveMapPosByOffset(DRAG.x * way, DRAG.y * way);
        clock.tick();
        // The first round draws what the others show.
        if (round > 0) frames.push({ ms: performance.now() - start, drawCalls });
        else if (i % 60 === 0) await whenDrawn();
      }
    }
    return frames;
  };
  await whenDrawn();
  // From here only the ticks in `pan` make frames; one that came by itself would go unmeasured.
  holdTime();
  await pan(FULL); // warms the code
  const all = {} as Record<Name, Frame[]>;
  for (const name of Object.keys(maps) as Name[]) all[name] = await pan(maps[name]);
  return all;
}

/**
 * Nothing here is random, so equal counts give the same map each time.
 */
function populate(counts: Counts): void {
  const { ins } = VQGuildSLGDataMgr;
  const id = ins.getSelfGuildId();
  const spots = VQGuildWorldTbl.getAllCfg();
  const tents = spots.find((row) => row.id === CAMPS)?.position ?? [];
  const lairs = spots.filter((row) => row.id !== CAMPS).flatMap((row) => row.position);
  const monsters = VQGuildWorldMonsterTbl.getAllCfg().filter(({ range }) => range === 1);
  // Strides by seven and wraps: of 5 names, marches 0, 1 and 2 get numbers 0, 2 and 4. An empty
  // list gives undefined.
  const of = <T>(list: readonly T[], at: number): T => list[(at * 7) % list.length];
  const names = Array.from({ length: counts.camps }, (_, at) => `camper${at}`);
  const now = ServerTime.serverTime;

  VQGuildMgr.ins.guildAllMemberInfo = names.map((username, at) =>
    Object.assign(new cUnionMember(), { username, nickname: `团友${at}`, sex: 1 + (at % 2) }),
  );
  ins._unionCampsiteDataMap[id] = Object.fromEntries(
    names.map((username, at) => [
      username,
      Object.assign(new unionCampsiteData(), { username, point: of(tents, at) }),
    ]),
  );
  // Spreads the events evenly over the lairs: with 400 lairs and 200 events, event 3 stands at
  // lair 6.
  const events = Array.from({ length: counts.events }, (_, at) =>
    Object.assign(new unionSLGEvent(), {
      ...{ guid: `event${at}`, type: unionSLGType.monster, cfgid: of(monsters, at).id },
      point: lairs[Math.floor((at * lairs.length) / counts.events)],
    }),
  );
  ins._unionSLGEventMap[id] = Object.fromEntries(events.map((event) => [event.guid, event]));
  ins._radarEventMap = {};
  // Emptied first, or marches of a fuller map would remain in a smaller one.
  ins._unionSLGUserMap[id] = {};
  for (let at = 0; at < counts.marches; at++) {
    const { guid, point } = of(events, at);
    const username = of(names, at);
    // Keyed by user, then by event, so one user can have several marches. Each has 20 of its 120
    // units of time behind it.
    (ins._unionSLGUserMap[id][username] ??= {})[guid] = Object.assign(new unionSLGUser(), {
      ...{ username, tagGuid: guid, tagPoint: point, state: unionSLGState.marching },
      ...{ startTime: now - 20, endTime: now + 100 },
    });
  }
  // Comes after all the maps are filled and before the event, whose listeners may read the grids.
  ins.initAllGridDatas();
  E.ins.event(EventName.VQ_SLG_GET_SLGINFO_SUCCESS);
}
