import { signURL } from "../../../res/ui/VQCommon";

/** By `VQBeStrong.system`. */
const SYSTEMS: Partial<Record<number, [name: string, sign: Parameters<typeof signURL>[0]]>> = {
  1: ["装备", "equipment"],
  2: ["灵兽", "pets"],
  3: ["修行", "cultivation"],
  4: ["探宝", "pickaxe"],
};

/** The keys of the advice lists are the values of `VQBeStrong.type`. */
export const VQBeStrongConfig = {
  fail: 1,
  power: 2,

  getSysTypeData(sysType: number): { name: string; icon: string } {
    const [name, sign] = SYSTEMS[sysType] ?? ["其他", "levelUp"];
    return { name, icon: signURL(sign) };
  },
};

export const titleLevelPicture = (level: number): string =>
  `dynamic/ui/VQArea/entry_id_${level}.png`;
