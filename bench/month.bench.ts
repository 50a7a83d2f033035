/** Thirty days of a free player against the local server, by the requests that his phone sends. */
import { eCmdType } from "../client/message/commands";
import { eTeamtype } from "../client/message/enums";
import { VQWorldBossTbl } from "../client/src/tbl";
import { weekday } from "../client/src/utils/calendar";
import { raiseBeast } from "./month/beast";
import {
  claim,
  collect,
  draw,
  morning,
  openBoxes,
  shop,
  shopInTower,
  tendDog,
} from "./month/chores";
import { climb, climbPetTower, hunt, huntBoss, spar } from "./month/contests";
import { explore, fight } from "./month/explore";
import { grow, growAtLeisure } from "./month/grow";
import { growthOf } from "./month/growth";
import { helpGuild, march, visitGuildBoss } from "./month/guild";
import { Phone } from "./month/Phone";
import { plannedLevel, plannedPower } from "./month/plan";
import { givePresents } from "./month/partners";
import { dig, turnPages } from "./month/sideLines";
import { searchTomb } from "./month/tomb";
import { sellSpares } from "./month/trade";
import { raiseTreasures } from "./month/treasures";
import { playInTeam, searchMaze } from "./month/week";
import { World } from "./month/World";
import { report } from "./report";

// The meals are served by the clock of the device.
process.env.TZ = "Asia/Shanghai";

const DAYS = Number(process.env.DAYS ?? 30);
const HOUR_MS = 3_600_000;
/** A Monday. */
const FIRST_DAY = Date.parse("2027-01-04T00:00:00+08:00");
const FIRST_EVENING = 19;
const [LUNCH, SUPPER] = [12.5, 19];
const POINTS_A_VISIT = 35;
/** The first evening has both visits at once, and three chapters. */
const FIRST_POINTS = 45;
const [TUESDAY, WEDNESDAY, THURSDAY, SATURDAY, SUNDAY] = [2, 3, 4, 6, 7];
/** So far from the plan may level and power be. */
const MOST_OFF = 25;

const faults: string[] = [];
for (const level of ["error", "warn"] as const)
  console[level] = (...parts: unknown[]) => {
    faults.push(parts.map((part) => (part instanceof Error ? part.stack : part)).join(" "));
  };

const world = new World(FIRST_DAY + FIRST_EVENING * HOUR_MS);
const phone = new Phone("month", world);
phone.logIn();
phone.ask(eCmdType.userCreate);

function exploreWithCare(): void {
  const isFirstDay = phone.now * 1000 < FIRST_DAY + 24 * HOUR_MS;
  explore(phone, isFirstDay ? FIRST_POINTS : POINTS_A_VISIT, () => {
    grow(phone);
    claim(phone);
  });
}

/** docs/world.md 4.2. */
function playAtLunch(): void {
  collect(phone);
  morning(phone);
  tendDog(phone);
  exploreWithCare();
  hunt(phone);
  huntBoss(phone);
  spar(phone);
  climb(phone);
  climbPetTower(phone);
  helpGuild(phone);
  march(phone);
  round();
}

function playAtSupper(): void {
  const today = weekday(phone.now);
  collect(phone);
  tendDog(phone);
  exploreWithCare();
  turnPages(phone);
  dig(phone);
  searchTomb(phone);
  march(phone);
  if (today === TUESDAY || today === THURSDAY) visitGuildBoss(phone);
  if (today === WEDNESDAY) playInTeam(phone);
  if (today === SATURDAY) searchMaze(phone);
  if (today === SUNDAY) fight(phone, eTeamtype.worldBoss, VQWorldBossTbl.getCfg()?.id ?? 0);
  shop(phone);
  shopInTower(phone);
  sellSpares(phone);
  givePresents(phone);
  round();
}

/** The last minutes of each visit. */
function round(): void {
  openBoxes(phone);
  draw(phone);
  raiseBeast(phone);
  grow(phone);
  // The coins never last for all.
  const steps = [growAtLeisure, raiseTreasures];
  for (const step of weekday(phone.now) % 2 === 0 ? steps : steps.toReversed()) step(phone);
  claim(phone);
}

for (let day = 1; day <= DAYS; day++) {
  const midnight = FIRST_DAY + (day - 1) * 24 * HOUR_MS;
  if (day > 1) world.passTo(midnight + LUNCH * HOUR_MS);
  playAtLunch();
  world.passTo(midnight + SUPPER * HOUR_MS);
  playAtSupper();

  const { shipGrade, combatPower } = phone.data;
  const level = plannedLevel(day);
  const off = (value: number, plan: number) => Math.abs(100 * (value / plan - 1));
  const power = plannedPower(day);
  report(
    `day ${day}: level ${shipGrade}, planned ${level.toFixed(1)}: off by`,
    off(shipGrade, level),
    "%",
    MOST_OFF,
  );
  report(
    `power ${Math.round(combatPower / 1e4)}万, planned ${Math.round(power / 1e4)}万: off by`,
    off(combatPower, power),
    "%",
    MOST_OFF,
  );
  phone.hangUp();
  const record = JSON.stringify(phone.data);
  await world.restart();
  if (JSON.stringify(phone.data) !== record)
    faults.push(`the restart of night ${day} has changed the player`);
  phone.logIn();
}
for (const line of growthOf(phone.data)) console.log(`  ${line}`);
await world.end();

report("faults", faults.length, "", 0);
for (const fault of new Set(faults)) console.log(fault);
if (process.env.REFUSALS)
  for (const [reason, times] of [...phone.refusals].sort((a, b) => b[1] - a[1]))
    console.log(`${times} ${reason}`);
process.exit();
