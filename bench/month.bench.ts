/** A free player against the local server, from the first evening to the last boss. */
import { FreePlayer } from "./month/FreePlayer";
import { growthOf } from "./month/growth";
import { actAt, evenAmong, hasEnded, metBy } from "./month/news";
import { plannedLevel, plannedPower } from "./month/plan";
import { extent, report } from "./report";

/** He is there before. */
const DAYS = extent("DAYS", 160, 2);
/** So far from the plan may level and power be. */
const MOST_OFF = 25;
const WEEK = 7;
/** What each week has, at the least: scenes that he hasn't heard, something new to do, and equals to fight. */
const [LEAST_SCENES, LEAST_NEW] = [4, 1];
const [LEAST_EVEN, OFFERED] = [15, 50];

const player = new FreePlayer();
const { phone, faults, rivals } = player;
const dull = { scenes: 0, goals: 0, rivals: 0 };
let met = metBy(phone);

function tellWeek(week: number): void {
  const now = metBy(phone);
  const scenes = now.scenes - met.scenes;
  const [goals, functions] = [now.goals - met.goals, now.functions - met.functions];
  const even = Math.round(evenAmong(OFFERED, rivals.splice(0)));
  console.log(
    `  week ${week}, act ${actAt(phone)}: ${scenes} scenes, ${goals} goals, ${functions} functions; ${even} of ${OFFERED} rivals are even`,
  );
  dull.scenes += Number(scenes < LEAST_SCENES);
  dull.goals += Number(goals + functions < LEAST_NEW);
  dull.rivals += Number(even < LEAST_EVEN);
  met = now;
}

for (let day = 1; day <= DAYS && !hasEnded(phone); day++) {
  player.play(day);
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
  if (day % WEEK === 0) tellWeek(day / WEEK);
  await player.sleep(day);
}
for (const line of growthOf(phone.data)) console.log(`  ${line}`);
await player.world.end();

report("weeks with fewer than four new scenes", dull.scenes, "", 0);
report("weeks without a new goal or function", dull.goals, "", 0);
report("weeks in which fewer than 15 of 50 rivals are even", dull.rivals, "", 0);
report("the last boss is left", Number(!hasEnded(phone)), "", 0);
report("faults", faults.length, "", 0);
for (const fault of new Set(faults)) console.log(fault);
if (process.env.REFUSALS)
  for (const [reason, times] of [...phone.refusals].sort((a, b) => b[1] - a[1]))
    console.log(`${times} ${reason}`);
process.exit();
