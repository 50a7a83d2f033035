/** What happens at his home by itself: events, pages of the diary, and what he has been given. */
import { DogEventEm, GrowthLine } from "../../../client/message/enums";
import type { VQ_PartnerData } from "../../../client/message/vq/VQPartnerMsg";
import { sumProps } from "../../../client/src/module/VQProp/attributes";
import { setLineProps } from "../../../client/src/module/VQProp/growthLines";
import { dogSettings, isFurnished, PLACES } from "../../../client/src/module/VQDogHouse/rules";
import {
  VQPartnerInteractActiveTbl,
  VQPartnerInteractDiaryTbl,
  VQPartnerInteractFurnitureLTbl,
  VQPartnerInteractFurnitureTbl,
  VQPartnerInteractIntimacyTbl,
  VQPartnerOrnamentTbl,
} from "../../../client/src/tbl";
import { dayStart, SECONDS_PER_DAY, SECONDS_PER_HOUR } from "../../../client/src/utils/calendar";
import type { Player } from "../../Player";
import { refreshPower } from "../../players";
import { Refused, refuse } from "../../refuse";
import { wholeNumber } from "../../requests";
import { resetTime } from "../../resetTime";
import { playerState } from "../../state";

const CERTAIN = 10_000;
/** Nobody reads more than so many pages at once. */
const MOST_PAGES = 5;

const diaryOf = playerState("dogDiary", () => ({ writtenAt: 0 }));

/** One event each `home_time`, until the list is full or the day has no more. */
export function drawEvents({ chance }: Player, dog: VQ_PartnerData, now: number): void {
  const { home_time, home_number } = dogSettings();
  if (dog.haTime === 0 || dog.haTime > now) return;
  while (dog.haTime + home_time <= now && dog.haArr.length < home_number) {
    const event = chance.weighted(
      VQPartnerInteractActiveTbl.getAllCfg().filter((row) => canHappen(dog, row)),
      ({ appear_weight }) => appear_weight,
    );
    if (!event) return void (dog.haTime = dayStart(now, resetTime()) + SECONDS_PER_DAY);
    dog.haArr.push(event.id);
    dog.haEndArr.push(event.id);
    dog.haTime += home_time;
  }
  if (dog.haArr.length >= home_number) dog.haTime = now;
}

function canHappen(dog: VQ_PartnerData, row: VQPartnerInteractActiveTbl): boolean {
  const today = dog.haEndArr.filter((id) => id === row.id).length;
  return (
    today < row.appear_number && (row.type !== DogEventEm.Furniture || isFurnished(dog, row.para1))
  );
}

/** The row at a request's place in a list, which is taken out of it. */
export function takeFrom(list: number[], argument: unknown): number {
  const place = wholeNumber(argument, PLACES);
  const [id, at] = [Math.floor(place / PLACES), place % PLACES];
  if (list[at] !== id) refuse(Refused.Outdated);
  list.splice(at, 1);
  return id;
}

/** Each hour may bring a page. The first lies there from the beginning. */
export function writeDiary(player: Player, dog: VQ_PartnerData, now: number): void {
  const diary = diaryOf(player);
  const { diary_quality = [], diary_quality_rate = [] } =
    VQPartnerInteractIntimacyTbl.getCfg(dog.iLv) ?? {};
  const unread = (quality: number) =>
    VQPartnerInteractDiaryTbl.getAllCfg().filter(
      (row) =>
        row.quality === quality && !dog.diaryArr.includes(row.id) && !dog.dEndArr.includes(row.id),
    );
  const write = (quality: number) => {
    const pages = unread(quality);
    if (pages.length > 0) dog.diaryArr.push(player.chance.pick(pages).id);
  };
  if (diary.writtenAt === 0) {
    diary.writtenAt = now;
    return write(1);
  }
  const hours = Math.floor((now - diary.writtenAt) / SECONDS_PER_HOUR);
  diary.writtenAt += hours * SECONDS_PER_HOUR;
  for (let hour = 0; hour < hours && dog.diaryArr.length < MOST_PAGES; hour++)
    diary_quality.forEach((quality, at) => {
      const comes = player.chance.int(1, CERTAIN) <= diary_quality_rate[at];
      if (comes && dog.diaryArr.length < MOST_PAGES) write(quality);
    });
}

/** His friend gains by closeness, furniture, its splendour and the ornaments that he wears. */
export function refreshDogPower(player: Player): void {
  const { iLv, fLv, fIdArr, fCfgIdDic } = player.data.vq_partner;
  setLineProps(
    GrowthLine.Dog,
    player.data,
    sumProps([
      VQPartnerInteractIntimacyTbl.getCfg(iLv)?.level_attribute,
      VQPartnerInteractFurnitureLTbl.getCfg(fLv)?.attribute,
      ...fIdArr.map((id) => VQPartnerInteractFurnitureTbl.getCfg(id)?.furniture_attribute),
      ...Object.values(fCfgIdDic).map((id) => VQPartnerOrnamentTbl.getCfg(id)?.ornament_attribute),
    ]),
  );
  refreshPower(player);
}
