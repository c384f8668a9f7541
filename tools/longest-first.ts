import { BaseSequencer, type TestSpecification } from 'vitest/node';

/** On a fresh machine the length of a file stands for its time: these have few lines and take long. */
const LONG = /\/(?:leaving|iphone)/;

/** So many journeys run from the start. */
const FROM_START = 4;

/**
 * Journeys through the whole app keep the browser busy, other tests those who serve it: so they run beside each other to
 * the end, the longest first. One that came last would keep a single processor busy.
 */
export class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const isJourney = ({ moduleId, project }: TestSpecification): boolean =>
      moduleId.startsWith(`${project.config.root}/test/`);
    const sorted = await super.sort(files);
    const isLong = ({ moduleId }: TestSpecification): boolean => LONG.test(moduleId);
    const journeys = sorted.filter(isJourney).sort((a, b) => Number(isLong(b)) - Number(isLong(a)));
    const others = sorted.filter(file => !isJourney(file));
    const mixed = journeys.splice(0, FROM_START);
    const between = Math.floor((others.length * 0.85) / Math.max(1, journeys.length));
    for (const journey of journeys) mixed.push(...others.splice(0, between), journey);
    return [...mixed, ...others];
  }
}
