import { DeputyGS2C } from "../client/message/game/DeputyGS2C";
import { userBaseInfo } from "../client/message/vq/userInfo";

const NAMES = ["摸鱼校尉", "半盏茶", "阿橘", "夜里不点灯", "南山有鹿", "铲子借我"];
const PETS = [10304, 20104, 30104];

/** People whom nobody plays: they stock the markets and fill the sample guild. */
export function regulars(): userBaseInfo[] {
  return NAMES.map((nickname, at) =>
    Object.assign(new userBaseInfo(), {
      username: `regular${at + 1}`,
      nickname,
      headIcon: 1,
      sex: 1 + (at % 2),
      cLv: 9 + at,
      combatPower: 240_000 + 37_500 * at,
    }),
  );
}

/** What the regular of this place in the list sends along: one pet of each kind in turn. */
export function samplePet(at: number): DeputyGS2C {
  return Object.assign(new DeputyGS2C(), {
    id: at + 2,
    cfgId: PETS[at % PETS.length],
    lv: 20 + at,
  });
}
