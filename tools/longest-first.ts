import { BaseSequencer, type TestSpecification } from 'vitest/node';

/** Begins with the journeys through the whole app: one that came last would keep a single processor busy at the end. */
export class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const isJourney = ({ moduleId, project }: TestSpecification): boolean =>
      moduleId.startsWith(`${project.config.root}/test/`);
    const sorted = await super.sort(files);
    return [...sorted.filter(isJourney), ...sorted.filter(file => !isJourney(file))];
  }
}
