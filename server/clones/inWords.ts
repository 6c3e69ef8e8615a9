import { mapKeys, mapValues } from 'es-toolkit';
import type { TemplatePlan } from './templatePlans';

type Say = (english: string) => string;

const sayKeys = <Value>(record: Record<string, Value>, say: Say) => mapKeys(record, (_, name) => say(name));

/** A field's labels, and the fields that a formula names. */
const settingsInWords = ({ predefinedCategories, formula, ...others }: Record<string, unknown>, say: Say) => ({
  ...others,
  ...(Array.isArray(predefinedCategories) && {
    predefinedCategories: predefinedCategories.map(label => ({ ...label, name: say(label.name) })),
  }),
  ...(typeof formula === 'string' && { formula: formula.replaceAll(/\{(.+?)\}/g, (_, name) => `{${say(name)}}`) }),
});

/** The plan with everything that people read put by `say` into another language. */
export const inWords = (plan: TemplatePlan, say: Say): TemplatePlan => ({
  ...plan,
  name: say(plan.name),
  description: say(plan.description),
  lists: plan.lists.map(list => ({
    ...list,
    name: say(list.name),
    fields:
      list.fields &&
      sayKeys(
        mapValues(list.fields, ([type, settings]) => [type, settings && settingsInWords({ ...settings }, say)]),
        say,
      ),
    views:
      list.views &&
      sayKeys(
        mapValues(list.views, ([field, label]) => [say(field), say(label)]),
        say,
      ),
    tasks: list.tasks.map(task => ({
      ...task,
      title: say(task.title),
      notes: task.notes && say(task.notes),
      steps: task.steps?.map(say),
      values:
        task.values &&
        sayKeys(
          mapValues(task.values, value => (typeof value === 'string' ? say(value) : value)),
          say,
        ),
    })),
  })),
});
