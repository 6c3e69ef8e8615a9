-- A person has one default reminder for a field. Of several, the newest stays.
DELETE FROM reminderTemplates WHERE id NOT IN (SELECT max(id) FROM reminderTemplates GROUP BY userId, elementId);
CREATE UNIQUE INDEX reminderTemplateOfField ON reminderTemplates (userId, elementId);
