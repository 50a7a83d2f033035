/** Thirty days of a free player against the local server. */
import { FreePlayer } from "./month/FreePlayer";
import { growthOf } from "./month/growth";
import { plannedLevel, plannedPower } from "./month/plan";
import { report } from "./report";

const DAYS = Number(process.env.DAYS ?? 30);
/** So far from the plan may level and power be. */
const MOST_OFF = 25;

const player = new FreePlayer();
const { phone, faults } = player;

for (let day = 1; day <= DAYS; day++) {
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
  await player.sleep(day);
}
for (const line of growthOf(phone.data)) console.log(`  ${line}`);
await player.world.end();

report("faults", faults.length, "", 0);
for (const fault of new Set(faults)) console.log(fault);
if (process.env.REFUSALS)
  for (const [reason, times] of [...phone.refusals].sort((a, b) => b[1] - a[1]))
    console.log(`${times} ${reason}`);
process.exit();
