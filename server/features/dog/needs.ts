/** What the dog needs, worked out from stored times whenever somebody asks. */
import type { eCmdType } from "../../../client/message/commands";
import type { VQ_PartnerData } from "../../../client/message/vq/VQPartnerMsg";
import {
  closenessOf,
  dogSettings,
  isDead,
  isIll,
  MOST_MOOD,
} from "../../../client/src/module/VQDogHouse/rules";
import { VQPartnerInteractSatietyTbl } from "../../../client/src/tbl";
import { SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../client/src/utils/calendar";
import { type Chance, clamp } from "../../../engine/core";
import type { Answer, Player } from "../../Player";
import { Refused, refuse } from "../../refuse";

/** Of being together: so much closeness every few hours, until it is collected. */
const CLOSENESS = { every: 4 * SECONDS_PER_HOUR, gain: 4, most: 24 };
/** No mood changes any more after so long. */
const LONGEST_MOOD = 30 * SECONDS_PER_DAY;

/** How his figures travel, to whoever asks and after each visitor who has changed them. */
export function needsOf(dog: VQ_PartnerData): Answer<eCmdType.piSatiety> {
  const { sNum, sTime, giTime, dieTime, moodNum, moodTime, iNum, iTime, t_iNum } = dog;
  return { numbers: [sNum, sTime, giTime, dieTime, moodNum, moodTime, iNum, iTime, t_iNum] };
}

/** Brings his figures up to `now`. A dead dog's stand still. */
export function settleNeeds(dog: VQ_PartnerData, now: number): void {
  if (isDead(dog, now)) return;
  const { satiety_time, sick_time, die_time } = dogSettings();
  const [period, loss] = satiety_time;
  const { sNum, sTime } = dog;
  const satietyAt = (time: number) =>
    Math.max(sNum - Math.floor((time - sTime) / period) * loss, 0);
  settleMood(dog, now, satietyAt);

  const periods = Math.floor((now - sTime) / period);
  if (periods > 0) {
    dog.sNum = satietyAt(now);
    dog.sTime = sTime + periods * period;
  }
  if (sNum > 0 && dog.sNum === 0 && dog.giTime === 0) {
    dog.giTime = sTime + Math.ceil(sNum / loss) * period;
    dog.dieTime = dog.giTime + sick_time + die_time;
  }

  const meetings = Math.floor((now - dog.iTime) / CLOSENESS.every);
  if (meetings <= 0) return;
  dog.iTime += meetings * CLOSENESS.every;
  if (!isIll(dog, now))
    dog.t_iNum = Math.min(dog.t_iNum + meetings * CLOSENESS.gain, CLOSENESS.most);
}

/** By the hour. A rise ends at what his belly allows; what is above that already stays. */
function settleMood(dog: VQ_PartnerData, now: number, satietyAt: (time: number) => number): void {
  dog.moodTime = Math.max(dog.moodTime, now - LONGEST_MOOD);
  for (; dog.moodTime + SECONDS_PER_HOUR <= now; dog.moodTime += SECONDS_PER_HOUR) {
    const band = VQPartnerInteractSatietyTbl.getCfgBySatiety(satietyAt(dog.moodTime));
    const { up_mood = 0, mood_max = MOST_MOOD } = band ?? {};
    const most = up_mood > 0 ? Math.max(mood_max, dog.moodNum) : MOST_MOOD;
    dog.moodNum = clamp(dog.moodNum + up_mood, 0, most);
  }
}

export function raiseMood(dog: VQ_PartnerData, gain: number): void {
  dog.moodNum = clamp(dog.moodNum + gain, 0, MOST_MOOD);
}

export function raiseIntimacy(dog: VQ_PartnerData, gain: number, chance: Chance): void {
  dog.iNum += chance.whole(closenessOf(gain, dog.moodNum));
}

/** He is full of life again, whatever ailed him. An empty belly begins its count anew. */
export function heal(dog: VQ_PartnerData, now: number): void {
  const { sick_time, die_time } = dogSettings();
  dog.giTime = dog.sNum > 0 ? 0 : now;
  dog.dieTime = dog.giTime && dog.giTime + sick_time + die_time;
}

/** The player's own dog as he is now. */
export function ownDog(player: Player): VQ_PartnerData {
  const dog = player.data.vq_partner;
  if (!dog.isOpenInteract) refuse(Refused.NotOpen);
  settleNeeds(dog, player.server.now);
  return dog;
}

export function livingDog(player: Player): VQ_PartnerData {
  const dog = ownDog(player);
  if (isDead(dog, player.server.now)) refuse("小黄晕倒了，先把他叫醒");
  return dog;
}
